import { makeI18n } from '../../core/texts/texts'

export const t = makeI18n({
  反馈: ['反馈', '反映', 'Feedback'],
  意见反馈: ['意见反馈', '意見反映', 'Feedback'],
  您的意见对我们非常重要: [
    '您的意见对我们非常重要，我们会尽快处理您的反馈',
    '您的意見對我們非常重要，我們會盡快處理您的反饋',
    'Your feedback is important for us, and we will process your feedback shortly',
  ],
  请输入您的问题或建议: [
    '请输入您的问题或建议',
    '請輸入您的問題或建議',
    'Let us know your question or suggestion',
  ],
  联系电话: ['联系电话', '聯絡電話', 'Contact Number'],
  图片: ['图片（选填，最多5张）', '圖片(選填，最多5張)', 'Images (Optional, Max 5 images)'],
  提交: ['提交', '提交', 'Submit'],
  提交成功: ['提交成功', '提交成功', 'Submission Successful'],
  您亦可以通过以下方式联系我们: [
    '您亦可以通过以下方式联系我们。',
    '您亦可以通過以下方式聯系我們。',
    'You can also contact us through the following methods.',
  ],
  公司网站: ['公司网站：', '公司網站：', 'Company website: '],
  联系方式: ['联系方式：', '聯系方式：', 'Contact information:'],
  电话: ['电话：', '電話：', 'Telephone: '],
  邮箱: ['邮箱：', '郵箱：', 'Email: '],
  联系客服: ['联系客服：', '聯系客服：', 'Contact Customer Service'],
  未选择任何文件: ['未选择任何文件', '未選擇任何文件', 'No files are selected'],
  移除: ['移除', '移除', 'Remove'],
})
