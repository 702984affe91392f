// Exports texts. If the printer has the font, there is one field for each line, otherwise a
// picture. If one record needs a picture, the text remains a picture for the rest of the job.
#pragma once

#include "export/fonts/printer_fonts.h"
#include "export/pictures/image_field.h"

namespace orv {

class TQTextField {
 public:
  TQTextField(TQLHelper& helper, TPrinterFonts& fonts, TQImageField& images)
      : FHelper(helper), FFonts(fonts), FImages(images) {}

  void toQuillan(TzelText& text, bool colorLayer);
  // Returns whether the text must be sent as a picture.
  bool NeedsToBeGraphic(TzelText& text);

 private:
  // The first and the last line that show the value. Those before and behind them belong to a
  // prefix or suffix of several lines.
  struct TValueLines {
    int First = 0;
    int Last = 0;
  };

  struct TLineContent {
    QString Prefix;
    QString Value;
    QString Suffix;
  };

  // The fields of a line. A line with a prefix or suffix has two: a hidden one with the value, to
  // which others can refer, and a visible one with all three parts.
  struct TLineFields {
    QString Value;
    QString Shown;  // empty if the field with the value is visible
  };

  struct TNativeText {
    std::vector<TLineFields> Lines;
    int FurtherFields = 0;  // all but the one with the text's own name
    bool HasNamedField = false;
    QString LastText;
    QString BoxWidth;
  };

  bool SendsCounter(TzelText& text);
  bool FitsItsFields(TzelText& text, const TNativeText& native);
  bool IsFromPrinter(const TzelText& text) const;
  TValueLines ValueLines(const TzelText& text) const;
  TLineContent LineContent(TzelText& text, int line);
  bool IsFormattedHere(TzelText& text);
  std::optional<QString> Reference(TzelText& text, int line, TValueLines valueLines);
  void DefineLine(TzelText& text, TNativeText& native, bool colorLayer);
  void ReplaceLines(TzelText& text, TNativeText& native);
  void EmptyLines(const TNativeText& native);

  TQLHelper& FHelper;
  TPrinterFonts& FFonts;
  TQImageField& FImages;
  std::unordered_map<const TZWDeShapeBase*, TNativeText> FNative;
};

}  // namespace orv
