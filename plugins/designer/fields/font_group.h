// The rows for a font's name, height and style.
#pragma once

#include "drawing/styles/zel_font.h"
#include "packages/framework/binder/binder.h"

namespace orv {

class TFontGroup {
 public:
  // Adds the rows to a form. `greatestHeight` is in millimetres.
  void AddTo(QFormLayout& form, double greatestHeight);

  void ShowInches(bool value);
  void Load(const TZWDeShapeFontRec2& font) { FBinder.Load(font); }
  // Writes only the fields that the user has changed.
  void Store(TZWDeShapeFontRec2& font) const { FBinder.Store(font); }
  std::vector<TFormField*> Fields() const { return FBinder.Fields(); }

  // Returns the font that the rows show, with all its fields.
  TZWDeShapeFontRec2 Shown() const;

 private:
  TBinder<TZWDeShapeFontRec2> FBinder;
  TFormField* FHeight = nullptr;
};

namespace controls {

// The buttons for bold, italic and underlined. The value has the bits of TFontStyles.
TControlMaker FontStyles(bool withShortcuts);

}  // namespace controls
}  // namespace orv
