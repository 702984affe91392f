// Text fields whose content is printed on the label. For them, the character map opens with the
// font of the label object.
#pragma once

#include <functional>

#include "plugins/designer/base/designer_edit.h"

namespace orv {

using TFontNameSource = std::function<QString()>;

template <typename Edit>
class TShapeFontEdit : public Edit, public IZelDesignerEditInterface {
 public:
  explicit TShapeFontEdit(TFontNameSource fontName, bool showBarcodeSpecialCodes = false)
      : FFontName(std::move(fontName)), FShowBarcodeSpecialCodes(showBarcodeSpecialCodes) {}

  bool GetUseShapeFontName() const override { return FUseShapeFontName; }
  void SetUseShapeFontName(bool value) override { FUseShapeFontName = value; }
  bool GetShowBarcodeSpecialCodes() const override { return FShowBarcodeSpecialCodes; }
  QString GetShapeFontName() const override {
    return FUseShapeFontName ? FFontName() : this->font().family();
  }

 private:
  TFontNameSource FFontName;
  bool FUseShapeFontName = true;
  bool FShowBarcodeSpecialCodes;
};

}  // namespace orv
