#include "driver/ui/family_lists/media_presets.h"

#include <algorithm>

#include "base/one_of.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/modeldb/text/fields.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/ui/frame/controls.h"
#include "driver/ui/frame/length_fields.h"

namespace thermui {
namespace {

struct MediaControls {
  int Transfer;  // radio buttons
  int Direct;
  int List;
};

MediaControls MediaControlsOf(const PageData& data) {
  if (base::IsOneOf(data.Family(), 211, 216, 226, 522)) return {113, 114, 111};
  return {106, 103, 124};
}

// A preset length from a command slot of the model; `field` counts from 1.
int32_t Preset(const PageData& data, int slot, int field) {
  std::string_view text;
  GetPipeField(GetEscapeTemplate(data.Model.get(), slot), field, &text);
  return ParseDecimal(text);
}

// Shows the preset lengths for a choice. The slot has one length for each edit and choice.
void ShowPresets(Window& window, const PageData& data, ControlList edits, int slot, int choice) {
  int field = choice * static_cast<int>(edits.size());
  for (const int edit : edits)
    SetDlgItemLength(window, edit, data.DevMode, Preset(data, slot, ++field));
}

void ShowMediaSize(Window& window, const PageData& data, int choice) {
  ShowPresets(window, data, {105, 107}, 52, choice);
}

void LockDirectThermal(Window& window, const PageData& data) {
  if (data.Capability("DirectPrintOnly"_param) == 0) return;
  const MediaControls media = MediaControlsOf(data);
  CheckRadio(window, {media.Transfer, media.Direct}, 1);
  EnableControls(window, {media.Transfer, media.Direct}, false);
}

}  // namespace

void ShowMediaPresets(Window& window, const PageData& data) {
  ShowMediaSize(window, data, std::max(window.Selection(120), 0));
}

void LockThermalRadios(Window& window, const PageData& data) {
  LockDirectThermal(window, data);
  ShowMediaPresets(window, data);
}

void ShowRadioPresets(Window& window, const PageData& data) {
  ShowMediaSize(window, data, CheckedRadio(window, {134, 127, 128, 133, 132}));
}

void FillMediaList(Window& window, const PageData& data, bool select) {
  LockDirectThermal(window, data);
  const MediaControls media = MediaControlsOf(data);
  const bool transfer = window.IsChecked(media.Transfer);
  const bool sixth = data.Family() == 211 && !transfer && data.Param("Switch7"_param) == 0;
  FillListFromModel(window, media.List, GetEscapeTemplate(data.Model.get(), transfer ? 47 : 49),
                    !select ? -1
                    : sixth ? 5
                            : 0);
  if (select) ShowListPresets(window, data);
}

void ShowListPresets(Window& window, const PageData& data) {
  const MediaControls media = MediaControlsOf(data);
  const bool transfer = window.IsChecked(media.Transfer);
  const int choice = std::max(window.Selection(media.List), 0);
  if (data.Family() == 522) {
    constexpr int kProfiles = 189;
    const bool custom = choice == window.ItemCount(media.List) - 1;
    window.Enable(kProfiles, custom);
    if (!custom) window.Select(kProfiles, Preset(data, transfer ? 63 : 62, choice + 1));
    return;
  }
  // The first choice has no lengths; for the second, the user enters them.
  const auto show = [&](ControlList edits, ControlList labels) {
    for (const ControlList controls : {edits, labels}) {
      ShowControls(window, controls, choice > 0);
      EnableControls(window, controls, choice == 1);
    }
    if (choice >= 2) ShowPresets(window, data, edits, transfer ? 48 : 50, choice);
  };
  if (base::IsOneOf(data.Family(), 211, 216))
    show({115, 116}, {138, 137});
  else
    show({107}, {130});
}

void FillFamily512List(Window& window, const PageData& data) {
  const int kind = window.Selection(134);
  const int slot = kind == 0 ? 46 : kind == 1 ? 45 : 44;
  FillListFromModel(window, 135, GetEscapeTemplate(data.Model.get(), slot), 0);
}

}  // namespace thermui
