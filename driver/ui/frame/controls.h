// Helpers for a window's controls: numbers, texts in the system code page, groups of radio buttons
// and lists.
#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

#include "driver/resources/interface/window.h"

namespace thermui {

using ControlList = std::initializer_list<int>;

std::u16string Decimal(int64_t number);
// Replaces each "%s", "%d" or "%ld" in the format by the next argument.
std::u16string FillIn(std::u16string_view format, std::initializer_list<std::u16string> arguments);
// Splits a text at the separator; keeps empty fields.
std::vector<std::u16string> SplitFields(std::u16string_view text, char16_t separator = u'|');
// Replaces every "{name}" by the value and returns the number of replacements.
int ReplacePlaceholder(std::string& text, std::string_view name, int32_t value);

// Translates a name from a model's data, such as that of a memory slot, to the thread's language.
std::u16string TranslateModelText(std::string_view text);

// These two functions get and set a control's text in the system code page, which models, DEVMODEs
// and printer data use.
std::string GetDlgItemTextA(const Window& window, int control, size_t longest = std::string::npos);
void SetDlgItemTextA(Window& window, int control, std::string_view text);

// The control's number; nullopt when its text is no integer.
std::optional<int32_t> FindDlgItemInt(const Window& window, int control);
inline int32_t GetDlgItemInt(const Window& window, int control) {
  return FindDlgItemInt(window, control).value_or(0);
}
// The control's number; 0 when it is negative or no integer.
int32_t GetDlgItemUnsigned(const Window& window, int control);
void SetDlgItemInt(Window& window, int control, int32_t value);

void EnableControls(Window& window, ControlList controls, bool enabled);
void ShowControls(Window& window, ControlList controls, bool shown);

// Checks the radio button at `index` and clears the others.
void CheckRadio(Window& window, ControlList radios, int index);
// The index of the first checked radio button, or `none`.
int CheckedRadio(const Window& window, ControlList radios, int none = 0);

// Fills a list with the fields of a text separated by '|', at most `count` of them unless that is
// 0.
void FillListW(Window& window, int list, std::u16string_view text, int selection, int count = 0,
               bool reset = true);
// Fills a list with the fields of a model's text, up to the first empty one.
void FillListFromModel(Window& window, int list, std::string_view text, int selection);

int32_t SelectedItemData(const Window& window, int list, int32_t none = 0);
// The index of the list item with this data; -1 when there is none.
int FindItemData(const Window& window, int list, int32_t data);
// Selects the item with this data; does nothing when there is none.
void SelectItemData(Window& window, int list, int32_t data);

// Shows the slider's position, or its percentage of the range, in the text beside it.
void OnSetupScroll(Window& window, int slider);

// An open-file dialog for any file.
std::optional<std::u16string> ChooseAnyFile(Window& owner);

class WaitCursor {
 public:
  explicit WaitCursor(Window& window) : FWindow(window) { FWindow.SetBusy(true); }
  WaitCursor(const WaitCursor&) = delete;
  WaitCursor& operator=(const WaitCursor&) = delete;
  ~WaitCursor() { FWindow.SetBusy(false); }

 private:
  Window& FWindow;
};

}  // namespace thermui
