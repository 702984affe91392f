#include "driver/ui/memory_cards/card_details_dialog.h"

#include "base/text.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/ui/memory_cards/card_files.h"

namespace thermui {
namespace {

constexpr int kFontList = 101;
constexpr int kGraphicList = 102;
constexpr int kPreview = 103;
constexpr int kSample = 105;

}  // namespace

CardDetailsDialog::CardDetailsDialog(PageData& data, std::string_view cardName)
    : Page(data, 112), FImage(ResolveCardImage(data, cardName)) {}

void CardDetailsDialog::Init() {
  Window& window = Controls();
  for (const int control : {kSample, kPreview}) window.SetText(control, u"ABCabc");
  window.SetText(104, base::ToUtf16(FImage));
  window.SetText(111, base::ToUtf16(ReadCardValue(FImage, "ORGNAME")));
  window.SetText(112, Decimal(CardKilobytes(FImage)) + u" KB");
  SetDlgItemTextA(window, 113, ReadCardValue(FImage, "DESCRIPTION"));
  FillList(kFontList, "FONT");
  FillList(kGraphicList, "GRAPHIC");
  ShowFont();
  ShowGraphic();
}

void CardDetailsDialog::OnCommand(int control, Notification) {
  if (control == kFontList) ShowFont();
  if (control == kGraphicList) ShowGraphic();
  if (control == kSample) Controls().SetText(kPreview, Controls().Text(kSample));
}

std::string CardDetailsDialog::Value(std::string_view section, std::string_view key) const {
  return ReadIniString(section, key, FImage);
}

void CardDetailsDialog::FillList(int list, std::string_view prefix) const {
  constexpr int kMost = 10000;
  for (int n = 0; n < kMost && !Value(AppendNumber(prefix, n), "Downloaded").empty(); ++n) {
    const std::string name = Value(AppendNumber(prefix, n), "Name");
    Controls().AddItem(list, base::DecodeBytes(list == kGraphicList ? NamePart(name) : name), n);
  }
  Controls().Select(list, 0);
}

std::u16string CardDetailsDialog::DownloadText(std::string_view section) const {
  if (ParseDecimal(Value(section, "Downloaded")) == 0) return Translate("No");
  return Translate("Yes") + u", ID = " + Decimal(ParseDecimal(Value(section, "DownloadId")));
}

void CardDetailsDialog::ShowFont() const {
  if (Controls().Selection(kFontList) < 0) return;
  const std::string section = AppendNumber("FONT", SelectedItemData(Controls(), kFontList));
  const auto number = [&](std::string_view key) { return ParseDecimal(Value(section, key)); };
  const bool isScalable = number("VectorFont") != 0;
  Controls().SetText(107, DownloadText(section));
  Controls().SetFont(kPreview,
                     {.Face = base::DecodeBytes(Value(section, "OrigFaceName").substr(0, 31)),
                      .Height = isScalable ? 50 : number("Height"),
                      .AverageWidth = isScalable ? 15 : number("AveWidth"),
                      .IsBold = number("Bold") != 0,
                      .IsItalic = number("Italic") != 0,
                      .IsFixedPitch = (number("Family") & 3) == 1});
}

void CardDetailsDialog::ShowGraphic() const {
  if (Controls().Selection(kGraphicList) < 0) return;
  const std::string section = AppendNumber("GRAPHIC", SelectedItemData(Controls(), kGraphicList));
  Controls().SetText(108, DownloadText(section));
  SetDlgItemTextA(Controls(), 106, Value(section, "Name"));
  for (const auto& [label, key] : {std::pair{110, "Width"}, {109, "Height"}})
    Controls().SetText(label,
                       Decimal(ParseDecimal(Value(section, key))) + u' ' + Translate("dots"));
}

}  // namespace thermui
