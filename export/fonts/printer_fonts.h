// The fonts for the texts of a print run: those of the printer, those in its memory, and those that
// are sent to it. They are determined with the first element, and do not change during the run.
#pragma once

#include "export/fonts/font_file.h"
#include "export/run/helper.h"

namespace orv {

class TzelText;

class TPrinterFonts {
 public:
  explicit TPrinterFonts(TQLHelper& helper);

  // Must be called for each text before the first one is written. Assigns a number to the text's
  // font if the printer already has the font, or if it must be sent. Warns the user if it must be
  // sent but cannot be.
  void CheckForFonts(TzelText& text);
  // The printer's number of the text's font; empty for a font that the printer cannot use.
  QString NumberOf(const TzelText& text) const;
  // Notes the characters that the text shows now, so that Download() sends them.
  void Use(const TzelText& text);
  // Sends the fonts at the end of the run, when the characters of all records are known. The helper
  // must be at the first element again.
  void Download();
  // The line that erases the fonts of earlier jobs; empty if this job needs no fonts in the
  // printer's memory.
  QString GetFontDelete() const;

 private:
  struct TDownload {
    QString FontName;
    TFontFile File;
  };

  bool NeedsToBeNative(const TzelText& text) const;
  bool AddFontAsNative(const TzelText& text);
  void Register(const QString& fontName);
  void Write(const QString& fileName, const QByteArray& file);

  TQLHelper& FHelper;
  QHash<QString, QString> FNumbers;  // by the name in lower case
  int FCustomFontCounter = 0;
  std::vector<TDownload> FDownloads;
};

}  // namespace orv
