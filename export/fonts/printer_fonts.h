// The fonts in which the printer can print a run's texts: its own, those that it holds, and those
// that are sent to it. What is decided for the first element holds for the run.
#pragma once

#include "export/fonts/font_file.h"
#include "export/run/helper.h"

namespace orv {

class TzelText;

class TPrinterFonts {
 public:
  explicit TPrinterFonts(TQLHelper& helper);

  // Has to be called for every text before the first one is written. Gives the text's font a number
  // if the printer needs and can take the font, and warns if it only needs it.
  void CheckForFonts(TzelText& text);
  // The printer's number of the text's font; empty for a font that the printer cannot use.
  QString NumberOf(const TzelText& text) const;
  // Notes the characters that the text shows now, so that Download() sends them.
  void Use(const TzelText& text);
  // Sends the fonts, at the end of the run, when all records have shown their characters. The
  // helper has to be at the first element again.
  void Download();
  // The line that erases the fonts of earlier jobs; empty when this job numbers no fonts.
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
