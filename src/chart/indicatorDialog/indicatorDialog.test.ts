/*
 * Checks how the indicator settings are started, edited and stored. They live under two keys, one
 * for the parameters and one for the lines to draw, which belong together: both are written or
 * neither is. The second test edits through the mounted dialog and closes it twice, first with an
 * invalid draft and then with a corrected one.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it } from 'vitest'
import { nextTick } from 'vue'
import { $settingsStore } from '../../core/settings/settings'
import IndicatorDialog from './IndicatorDialog.vue'
import { startSettings } from './indicatorSettings'

const stored = () => [$settingsStore.get('indicatorSetting1'), $settingsStore.get('indicatorSetting2')]

beforeEach(() => {
  // Without this, settings saved by one test would replace the usual ones in the next.
  for (const key of ['indicatorSetting1', 'indicatorSetting2']) $settingsStore.remove(key)
})

it('starts with the usual settings, and keeps them from then on', () => {
  // With the other key missing, the MA of [1] is discarded too, and the usual [5, 20, …] returns.
  $settingsStore.put('indicatorSetting1', { MA: [1] }) // half a pair
  const { calcParamsMapper, drawLinesMapper } = startSettings()
  expect(stored()).toEqual([calcParamsMapper, drawLinesMapper])
  expect(calcParamsMapper).toMatchObject({ MA: [5, 20, 60, 120, 250], SAR: [4, 2, 20], MAVOL: [5, 10, 20] })
  // Lines and parameters need not be equal in number: SAR has three parameters and one line, while
  // MAVOL has three averages plus the volume itself, so four lines.
  expect(drawLinesMapper).toMatchObject({ SAR: [true], MAVOL: [true, true, true, true], ARBR: [true, true] })
})

it('saves all indicators when it closes, but none while a field is empty', async () => {
  startSettings()
  const before = stored()
  // The teleport is stubbed so that the dialog's content stays inside the wrapper, where find can
  // reach it.
  const dialog = mount(IndicatorDialog, {
    props: { modelValue: true },
    global: { stubs: { teleport: true } },
  })
  await nextTick()
  const field = (row: number) => dialog.findAll('.el-input-number input')[row]!
  const open = (modelValue: boolean) => dialog.setProps({ modelValue })

  // Leaves the first MA period empty, which blocks saving as a whole: the checkbox cleared below
  // is not stored either.
  await field(0).setValue('')
  await field(0).trigger('change')
  await dialog.findAll('input[type=checkbox]')[1]!.setValue(false)
  await open(false)
  expect(stored()).toEqual(before)
  expect(dialog.emitted('close')).toBeUndefined()

  // Opening again keeps the unsaved draft: the first period is still empty and the second line
  // still switched off.
  await open(true)
  // The first period is in the second row. A step up from the empty field gives 1; from the stored
  // 5 it would give 6.
  await dialog.find('.row:nth-child(2) .step:last-child').trigger('click')
  await field(1).setValue('2.3')
  await field(1).trigger('change')
  // A step down takes the typed 2.3 to 1.3, so steps keep the decimals.
  await dialog.find('.row:nth-child(3) .step').trigger('click')
  await open(false)
  // The false in second place comes from the checkbox cleared before the first, refused closing.
  const saved = {
    calcParamsMapper: expect.objectContaining({ MA: [1, 1.3, 60, 120, 250] }),
    drawLinesMapper: expect.objectContaining({ MA: [true, false, true, true, true] }),
  }
  // Exactly one close event, although the dialog was closed twice, and it carries the same pair
  // that is stored.
  expect(dialog.emitted('close')).toEqual([[saved]])
  expect(stored()).toEqual([saved.calcParamsMapper, saved.drawLinesMapper])
})
