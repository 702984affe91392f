#include "driver/ui/frame/controls.h"

#include <algorithm>
#include <charconv>

#include "base/text.h"
#include "driver/resources/texts/strings.h"

namespace thermui {

std::u16string Decimal(int64_t number) {
  return base::ToUtf16(std::to_string(number));
}

std::u16string FillIn(std::u16string_view format, std::initializer_list<std::u16string> arguments) {
  std::u16string text;
  for (const std::u16string& argument : arguments) {
    const size_t start = format.find(u'%');
    const size_t end = format.find_first_of(u"sd", start);
    if (end == format.npos) break;
    text.append(format.substr(0, start)).append(argument);
    format.remove_prefix(end + 1);
  }
  return text.append(format);
}

std::vector<std::u16string> SplitFields(std::u16string_view text, char16_t separator) {
  std::vector<std::u16string> fields(1);
  for (const char16_t character : text) {
    if (character == separator)
      fields.emplace_back();
    else
      fields.back() += character;
  }
  return fields;
}

int ReplacePlaceholder(std::string& text, std::string_view name, int32_t value) {
  const std::string placeholder = std::string("{").append(name).append("}");
  int count = 0;
  for (size_t at = 0; (at = text.find(placeholder)) != text.npos; ++count)
    text = text.substr(0, at).append(std::to_string(value)).append(text, at + placeholder.size());
  return count;
}

std::u16string TranslateModelText(std::string_view text) {
  return Translate(base::ToUtf8(base::DecodeBytes(text)));
}

std::string GetDlgItemTextA(const Window& window, int control, size_t longest) {
  return base::EncodeBytes(window.Text(control)).substr(0, longest);
}

void SetDlgItemTextA(Window& window, int control, std::string_view text) {
  window.SetText(control, base::DecodeBytes(text));
}

std::optional<int32_t> FindDlgItemInt(const Window& window, int control) {
  const std::string text = GetDlgItemTextA(window, control);
  const size_t first = text.find_first_not_of(' ');
  if (first == text.npos) return std::nullopt;
  const char* const end = text.data() + text.find_last_not_of(' ') + 1;
  int32_t value = 0;
  const auto [stop, error] = std::from_chars(text.data() + first, end, value);
  return stop == end && error == std::errc() ? std::optional(value) : std::nullopt;
}

int32_t GetDlgItemUnsigned(const Window& window, int control) {
  return std::max(GetDlgItemInt(window, control), 0);
}

void SetDlgItemInt(Window& window, int control, int32_t value) {
  window.SetText(control, Decimal(value));
}

void EnableControls(Window& window, ControlList controls, bool enabled) {
  for (const int control : controls) window.Enable(control, enabled);
}

void ShowControls(Window& window, ControlList controls, bool shown) {
  for (const int control : controls) window.Show(control, shown);
}

void CheckRadio(Window& window, ControlList radios, int index) {
  for (int i = 0; const int radio : radios) window.SetChecked(radio, i++ == index);
}

int CheckedRadio(const Window& window, ControlList radios, int none) {
  const auto found =
      std::ranges::find_if(radios, [&](int radio) { return window.IsChecked(radio); });
  return found == radios.end() ? none : static_cast<int>(found - radios.begin());
}

void FillListW(Window& window, int list, std::u16string_view text, int selection, int count,
               bool reset) {
  if (reset) window.ClearItems(list);
  std::vector<std::u16string> fields = SplitFields(text);
  if (count > 0 && count < std::ssize(fields)) fields.resize(count);
  for (const std::u16string& field : fields) window.AddItem(list, field);
  window.Select(list, selection);
}

void FillListFromModel(Window& window, int list, std::string_view text, int selection) {
  window.ClearItems(list);
  for (const std::u16string& field : SplitFields(base::DecodeBytes(text))) {
    if (field.empty()) break;
    window.AddItem(list, Translate(base::ToUtf8(field)));
  }
  window.Select(list, selection);
}

int32_t SelectedItemData(const Window& window, int list, int32_t none) {
  const int selected = window.Selection(list);
  return selected < 0 ? none : window.ItemData(list, selected);
}

int FindItemData(const Window& window, int list, int32_t data) {
  for (int i = 0; i < window.ItemCount(list); ++i)
    if (window.ItemData(list, i) == data) return i;
  return -1;
}

void SelectItemData(Window& window, int list, int32_t data) {
  if (const int index = FindItemData(window, list, data); index >= 0) window.Select(list, index);
}

void OnSetupScroll(Window& window, int slider) {
  constexpr int kPlainSlider = 502, kPlainText = 504;
  const int position = window.Position(slider);
  if (slider == kPlainSlider) return SetDlgItemInt(window, kPlainText, position);
  const int length = window.RangeLength(slider);
  window.SetText(slider == 113 ? 116 : 117,
                 Decimal(length == 0 ? 0 : int64_t{position} * 100 / length) + u'%');
}

std::optional<std::u16string> ChooseAnyFile(Window& owner) {
  return owner.ChooseFile({Translate("All files (*)")});
}

}  // namespace thermui
