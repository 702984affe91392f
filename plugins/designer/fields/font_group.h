// The rows for a font's name, height and style.
#pragma once

#include "drawing/styles/zel_font.h"
#include "packages/framework/binder/binder.h"

namespace orv {

class TFontGroup {
 public:
  // In millimetres.
  void AddTo(QFormLayout& form, double greatestHeight);

  void ShowInches(bool value);
  void Load(const TZWDeShapeFontRec2& font) { FBinder.Load(font); }
  // What was touched.
  void Store(TZWDeShapeFontRec2& font) const { FBinder.Store(font); }
  std::vector<TFormField*> Fields() const { return FBinder.Fields(); }

  // As the rows show it.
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
