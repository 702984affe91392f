// Numbers, stored texts, groups of radio buttons and lists in a window's controls.
#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

#include "driver/resources/interface/window.h"

namespace thermui {

using ControlList = std::initializer_list<int>;

std::u16string Decimal(int64_t number);
// Each "%s", "%d" or "%ld" takes the next argument.
std::u16string FillIn(std::u16string_view format, std::initializer_list<std::u16string> arguments);
// Empty fields count too.
std::vector<std::u16string> SplitFields(std::u16string_view text, char16_t separator = u'|');
// Puts the value in place of every "{name}", and answers how many there were.
int ReplacePlaceholder(std::string& text, std::string_view name, int32_t value);

// A name that a model gives, such as that of a memory slot, in the thread's language.
std::u16string TranslateModelText(std::string_view text);

// In the system code page, as models, DEVMODEs and printers have their texts.
std::string GetDlgItemTextA(const Window& window, int control, size_t longest = std::string::npos);
void SetDlgItemTextA(Window& window, int control, std::string_view text);

// Nothing for a text that is no whole number.
std::optional<int32_t> FindDlgItemInt(const Window& window, int control);
inline int32_t GetDlgItemInt(const Window& window, int control) {
  return FindDlgItemInt(window, control).value_or(0);
}
// A negative number reads as 0 too.
int32_t GetDlgItemUnsigned(const Window& window, int control);
void SetDlgItemInt(Window& window, int control, int32_t value);

void EnableControls(Window& window, ControlList controls, bool enabled);
void ShowControls(Window& window, ControlList controls, bool shown);

// Checks the one at `index` and clears the others.
void CheckRadio(Window& window, ControlList radios, int index);
// The index of the first that is checked.
int CheckedRadio(const Window& window, ControlList radios, int none = 0);

// The items are the text's fields, at most `count` of them when that is above 0.
void FillListW(Window& window, int list, std::u16string_view text, int selection, int count = 0,
               bool reset = true);
// For a model's text, whose first empty field ends the list.
void FillListFromModel(Window& window, int list, std::string_view text, int selection);

int32_t SelectedItemData(const Window& window, int list, int32_t none = 0);
// -1 when no item has the data.
int FindItemData(const Window& window, int list, int32_t data);
// Leaves the selection as it is when no item has the data.
void SelectItemData(Window& window, int list, int32_t data);

// Writes the slider's position, or its share of the range, into the text beside it.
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
