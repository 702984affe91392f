#include "driver/ui/printer_pages/about_page.h"

#include <algorithm>

#include "base/fixed_text.h"
#include "base/text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/text/driver_file.h"
#include "platform/files.h"
#include "platform/names.h"

namespace thermui {
namespace {

constexpr int kPicture = 121, kVersion = 101, kRevision = 102, kDriverFor = 103, kLink = 108;
constexpr int kPrinterName = 110;
constexpr char16_t kVersionNumber[] = u"5.1.16";

std::u16string VersionText() {
  const std::u16string build = base::DecodeBytes(GetInstallDefine(115));
  return FillIn(
      u"%s %s%s %s",
      {Translate("Version"), kVersionNumber, base::DecodeBytes(GetInstallDefine(114)),
       build.empty() ? u" (Development)" : FillIn(u"(%s %s)", {Translate("Build"), build})});
}

Picture AboutPicture(const PrinterModel& model) {
  Picture picture;
  if (model.About) {
    if (const std::string_view logo = NamePart(base::TextOf(model.About->Logo)); !logo.empty())
      picture.File = platform::NativePath(base::ToUtf16(FolderPart(model.DataFilePath)) +
                                          base::DecodeBytes(logo));
    for (const AboutText& text : model.About->Texts)
      if (text.Text[0] != '\0')
        picture.Texts.push_back({text.X, text.Y, static_cast<uint32_t>(text.Flags),
                                 static_cast<uint32_t>(text.Colour),
                                 base::DecodeBytes(base::TextOf(text.Text))});
  }
  if (picture.Texts.empty()) picture.Drawing = Bitmap::AboutBanner;
  return picture;
}

}  // namespace

std::optional<std::u16string> LinkAddress(std::string_view link) {
  const std::u16string text = base::DecodeBytes(link);
  if (std::ranges::any_of(text, [](char16_t c) { return c <= u' '; })) return std::nullopt;
  const std::u16string folded = platform::FoldName(text);
  for (const char16_t* scheme : {u"http://", u"https://", u"mailto:"})
    if (folded.starts_with(scheme)) return text;
  if (folded.starts_with(u"www.")) return FillIn(u"https://%s", {text});
  if (text.find(u'@') != text.npos && text.find_first_of(u":/\\") == text.npos)
    return FillIn(u"mailto:%s", {text});
  return std::nullopt;
}

void AboutPage::Init() {
  Window& window = Controls();
  window.SetPicture(kPicture, AboutPicture(Model()));
  window.SetText(kVersion, VersionText());
  SetDlgItemTextA(window, kRevision, Model().VersionText);
  SetPrinterNameText();
  window.Show(kLink, LinkAddress(Link()).has_value());
  SetDlgItemTextA(window, kLink, Link());
  constexpr uint32_t kLime = 0x00D2C7, kBlue = 0xFF0000;
  window.SetColor(kLink, GetInstallNumber(107) == 348 ? kLime : kBlue);
}

void AboutPage::OnCommand(int control, Notification) {
  if (const auto address = LinkAddress(Link()); address && control == kLink)
    Controls().OpenAddress(*address);
}

void AboutPage::SetPrinterNameText() {
  const std::u16string device(base::TextOf(DevMode().Public.dmDeviceName));
  const std::u16string text =
      FillIn(u" %s %s", {device.empty() ? u"Thermal" : device,
                         LoadResString(GetInstallNumber(107) == 346 ? 598 : 594)});
  if (Controls().Has(kPrinterName))
    Controls().SetText(kPrinterName, text);
  else
    Controls().SetText(kDriverFor, Controls().Text(kDriverFor) + text);
}

std::string AboutPage::Link() const {
  if (Model().About && Model().About->URL[0] != '\0')
    return std::string(base::TextOf(Model().About->URL));
  return GetDlgItemTextA(Controls(), kLink);
}

}  // namespace thermui
