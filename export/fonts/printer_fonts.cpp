#include "export/fonts/printer_fonts.h"

#include "base/one_of.h"
#include "drawing/fonts/font_reference.h"
#include "model/devices/printer/direct_printer.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

bool IsBold(const TzelText& text) {
  return text.Font().Style().Contains(TFontStyle::fsBold);
}

QString GetFontName(const TzelText& text) {
  return IsBold(text) ? text.Font().Name() + " Bold" : text.Font().Name();
}

// Returns whether a stored label must load its fonts from the printer's memory. A label in a
// database may contain them.
bool AddFontMemoryLoad(const TQLHelper& helper) {
  if (helper.Qty.OutputMode != TzelOutputMode::Database) return helper.IsStored();
  TzelDBConnection* const connection = helper.Label.GetDBConnections().GetActiveConnection();
  return !connection || !connection->LabelStorage().SendFonts();
}

}  // namespace

TPrinterFonts::TPrinterFonts(TQLHelper& helper) : FHelper(helper) {
  for (const QString& entry : helper.CommPrinter.GetInternalFontList())
    FNumbers.insert(entry.section(u'=', 0, 0).toLower(), entry.section(u'=', 1));
}

void TPrinterFonts::CheckForFonts(TzelText& text) {
  if (!NumberOf(text).isEmpty()) return;
  const QString name = GetFontName(text);
  if (!FHelper.Qty.DontCheckExistingData &&
      FHelper.DeviceFileList.FindFontByName(GenerateHashValue(name)) >= 0)
    return Register(name);
  if (!NeedsToBeNative(text)) return;

  if (TzelFontRef::IsOTF(text.Font().Name())) {
    FHelper.AddMessage(N_("Warning: '%s' object is sent as graphic but should be native. OTF fonts "
                          "are not supported for upload"),
                       text.Name());
  } else if (!FHelper.Layout.AutoFontDownload()) {
    FHelper.AddMessage(N_("Warning: '%s' object is sent as graphic but should be native. Set the "
                          "'%s' parameter or be sure the font is available on the printer"),
                       text.Name(), Tr("AutoFontDownload"));
  } else if (AddFontAsNative(text)) {
    return Register(name);
  } else {
    FHelper.AddMessage(N_("Warning: '%s' object is sent as graphic but should be native. The font "
                          "'%s' cannot be sent to the printer"),
                       text.Name(), name);
  }
  FHelper.DynamicObjectAsGraphic = true;
}

// Returns whether the text must be sent as text, because the printer changes it or needs its value,
// or because the user wants to replace it there.
bool TPrinterFonts::NeedsToBeNative(const TzelText& text) const {
  using enum TzelDataBehavior;
  return !base::IsOneOf(text.GetDataBehavior(), zeldbNone, zeldbOLEDatabase) ||
         text.GetClientCount() > 0 || FHelper.Qty.ForceFontDownload || text.ForceAsStandalone();
}

bool TPrinterFonts::AddFontAsNative(const TzelText& text) {
  if (FHelper.Qty.Preview) return TzelFontRef::IsTTF(text.Font().Name());
  auto file = TFontFile::Find(text.Font().Name(), IsBold(text), text.Font().Charset());
  if (!file) return false;
  const QString name = GetFontName(text);
  FHelper.AddComment("FONT -> " + GenerateHashValue(name) + " = " + name);
  FDownloads.push_back({name, std::move(*file)});
  return true;
}

void TPrinterFonts::Register(const QString& fontName) {
  constexpr int kFirstNumber = 99;
  const QString number = QString::number(kFirstNumber - FCustomFontCounter++);
  const QString fileName = GenerateHashValue(fontName);
  FNumbers.insert(fontName.toLower(), number);
  if (AddFontMemoryLoad(FHelper))
    FHelper.Builder().Append(FHelper.GetMCAccessSyntax(false, "FNT", fileName));
  FHelper.Builder().AppendLine(u'F' + number + u';' + fileName);
}

QString TPrinterFonts::NumberOf(const TzelText& text) const {
  return FNumbers.value(GetFontName(text).toLower());
}

void TPrinterFonts::Use(const TzelText& text) {
  for (TDownload& download : FDownloads) {
    if (download.FontName.compare(GetFontName(text), Qt::CaseInsensitive) == 0)
      download.File.Keep(text.GetCompleteText());
  }
}

void TPrinterFonts::Download() {
  constexpr qsizetype kLargeSize = 15 << 20;
  qsizetype total = 0;
  for (const TDownload& download : FDownloads) {
    const QByteArray file = download.File.Data();
    total += file.size();
    Write(GenerateHashValue(download.FontName), file);
  }
  if (total >= kLargeSize)
    FHelper.AddMessage(N_("Warning: size of font upload is very high, try to optimize the label"));
}

void TPrinterFonts::Write(const QString& fileName, const QByteArray& file) {
  if (FHelper.DirectToDrive()) {
    try {
      FHelper.SaveToCard("FONTS", fileName + ".ttf", file);
    } catch (const std::system_error& error) {
      FHelper.AddMessage(N_("Error during font file creation attempt: %s"),
                         QString::fromUtf8(error.what()));
    }
    return;
  }
  TQLBinStream& stream = FHelper.ExportElem().FontsStream;
  WriteDownload(stream, "d TTF;" + fileName, file);
  if (FHelper.Qty.OutputMode == TzelOutputMode::StoreInPrinter)
    WriteRawText(stream, FHelper.GetMCAccessSyntax(true, "FNT", fileName));
}

QString TPrinterFonts::GetFontDelete() const {
  return FCustomFontCounter > 0 ? CommandLine(u"e FNT;*") : QString();
}

}  // namespace orv
