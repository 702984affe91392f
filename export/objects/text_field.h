// Texts: one field for each line where the printer has the font, and otherwise a picture.
#pragma once

#include "export/fonts/printer_fonts.h"
#include "export/pictures/image_field.h"

namespace orv {

class TQTextField {
 public:
  TQTextField(TQLHelper& helper, TPrinterFonts& fonts, TQImageField& images)
      : FHelper(helper), FFonts(fonts), FImages(images) {}

  void toQuillan(TzelText& text, bool colorLayer);

 private:
  struct TLineContent {
    QString Prefix;
    QString Value;
    QString Suffix;
  };

  // A line with a prefix or a suffix has two fields, so that the value can be replaced and referred
  // to alone: a hidden one, and the one that shows it.
  struct TLineFields {
    QString Value;
    QString Shown;  // empty where the value's field shows
  };

  struct TNativeText {
    std::vector<TLineFields> Lines;
    int FieldCount = 0;
    QString LastText;
  };

  bool NeedsToBeGraphic(TzelText& text);
  bool IsKnown(const TzelDatalink& link);
  bool IsCounted(const TzelDatalink& link);
  TLineContent LineContent(TzelText& text, int line);
  std::optional<QString> Reference(TzelText& text, int line);
  void DefineLine(TzelText& text, TNativeText& native, bool colorLayer);
  void ReplaceLines(TzelText& text, TNativeText& native);

  TQLHelper& FHelper;
  TPrinterFonts& FFonts;
  TQImageField& FImages;
  std::unordered_map<const TZWDeShapeBase*, TNativeText> FNative;
};

}  // namespace orv
