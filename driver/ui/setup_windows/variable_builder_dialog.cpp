#include "driver/ui/setup_windows/variable_builder_dialog.h"

#include "base/ascii.h"
#include "base/one_of.h"

namespace thermui {
namespace {

constexpr int kTypeList = 101;
constexpr int kElementList = 102;
constexpr int kSellByList = 103;
constexpr int kFirstEdit = 104;
constexpr int kFirstLabel = 109;
constexpr int kAdd = 114;
constexpr int kResult = 115;
constexpr int kClear = 116;
constexpr int kCopy = 117;
constexpr int kFreeText = 118;

constexpr size_t kLongestPicture = 49;
// These entries follow "Text" in the list of elements.
constexpr const char16_t* kPictureCodes[] = {u"DD", u"OO", u"YY",  u"RRR", u"HH",
                                             u"MM", u"SS", u"I",   u"NN",  u"P",
                                             u"X",  u"C",  u"KKK", u"JJJ", u"LLL"};

std::u16string Joined(int firstString) {
  return LoadResString(firstString) + u'|' + LoadResString(firstString + 1) + u'|' +
         LoadResString(firstString + 2);
}

bool IsReservedForCodes(char16_t letter) {
  return (letter >= u'A' && letter <= u'Y') || (letter >= u'a' && letter <= u'e');
}

}  // namespace

void VariableBuilderDialog::Init() {
  FillListW(Controls(), kTypeList,
            Translate("Counter|Sell by 1|Sell by 2|Date / Time|Field prompt"), 0);
  FillListW(Controls(), kElementList,
            Translate("Text|DD - day|OO - month|YY - year|RRR - 3 letter month|HH - hour|MM - "
                      "minute|SS - seconds"),
            0, 1);
  FillListW(Controls(), kSellByList, Joined(261), 0);
  ApplyType();
  Controls().SetText(kResult, Expression());
}

void VariableBuilderDialog::OnCommand(int control, Notification notification) {
  Window& window = Controls();
  if (control == kResult || notification == Notification::FocusLost) return;
  if (control == kTypeList) ApplyType();
  if (control == kClear) Clear();
  if (control == kAdd) AddElement();
  if (control == kElementList) {
    window.Enable(kFreeText, window.Selection(kElementList) == 0);
    window.SetText(kFreeText, u"");
  }
  if (control >= kFirstEdit && control < kFirstLabel && Fields()[control - kFirstEdit].IsNumber)
    KeepDigits(control);
  window.SetText(kResult, Expression());
  if (control == kCopy) window.CopyText(kResult);
}

VariableBuilderDialog::Type VariableBuilderDialog::ChosenType() const {
  return static_cast<Type>(Controls().Selection(kTypeList));
}

bool VariableBuilderDialog::IsSellBy() const {
  return base::IsOneOf(ChosenType(), Type::SellBy1, Type::SellBy2);
}

std::array<VariableBuilderDialog::Field, 5> VariableBuilderDialog::Fields() const {
  if (ChosenType() == Type::Counter) return {{{264, 9}, {265, 1}, {266, 9}, {267, 3}, {268, 3}}};
  if (ChosenType() == Type::FieldPrompt) return {{{271, 40, false}, {272, 2}}};
  if (IsSellBy()) return {{{269}, {270, 3}}};  // the first label is that of the sell-by list
  return {};
}

void VariableBuilderDialog::ApplyType() {
  Window& window = Controls();
  for (int i = 0; const Field& field : Fields()) {
    window.SetText(kFirstLabel + i, field.Label ? LoadResString(field.Label) : u"");
    window.Show(kFirstLabel + i, field.Label != 0);
    window.Show(kFirstEdit + i, field.Length != 0);
    window.LimitText(kFirstEdit + i++, field.Length);
  }
  window.Show(kSellByList, IsSellBy());
  EnableControls(window, {119, 120, kElementList, kAdd}, HasPicture());
  if (HasPicture()) FillListW(window, kElementList, Joined(258), 0, IsSellBy() ? 5 : 0);
  Clear();
}

void VariableBuilderDialog::Clear() {
  Window& window = Controls();
  for (int edit = kFirstEdit; edit < kFirstLabel; ++edit) window.SetText(edit, u"");
  window.SetText(kFreeText, u"");
  window.Select(kElementList, 0);
  window.Select(kSellByList, 0);
  window.Enable(kFreeText, HasPicture());
  FPicture.clear();
}

void VariableBuilderDialog::AddElement() {
  const size_t code = Controls().Selection(kElementList) - 1;
  const bool isText = code >= std::size(kPictureCodes);
  const std::u16string element = isText ? Controls().Text(kFreeText) : kPictureCodes[code];
  if (isText && std::ranges::any_of(element, IsReservedForCodes)) return ShowError(373);
  Controls().SetText(kFreeText, u"");
  if (FPicture.size() + element.size() <= kLongestPicture) FPicture += element;
}

void VariableBuilderDialog::KeepDigits(int edit) const {
  std::u16string text = Controls().Text(edit);
  if (std::erase_if(text, [](char16_t c) { return !base::IsDigit(c); }) > 0)
    Controls().SetText(edit, text);
}

std::u16string VariableBuilderDialog::Expression() const {
  const auto value = [&](int field) { return Controls().Text(kFirstEdit + field); };
  if (ChosenType() == Type::Counter)
    return FillIn(u"{I:%s,%s,%s,%s,%s}", {value(0), value(1), value(2), value(3), value(4)});
  if (ChosenType() == Type::FieldPrompt) return FillIn(u"{FP:\"%s\",%s}", {value(0), value(1)});
  if (!IsSellBy()) return FillIn(u"{T:\"%s\"}", {FPicture});
  const std::u16string letter =
      std::u16string(u"MDE1234567").substr(std::clamp(Controls().Selection(kSellByList), 0, 9), 1);
  return FillIn(u"{SB%s:\"%s\",%s,%s}",
                {ChosenType() == Type::SellBy1 ? u"1" : u"2", FPicture, letter, value(1)});
}

}  // namespace thermui
