// The interface of text fields that contain the text of a label object. With it, the character map
// opens with the object's font and offers the right codes.
#pragma once

#include <QString>

namespace orv {

class IZelDesignerEditInterface {
 public:
  // Returns whether the field itself is shown in the object's font.
  virtual bool GetUseShapeFontName() const = 0;
  virtual void SetUseShapeFontName(bool value) = 0;
  virtual bool GetShowBarcodeSpecialCodes() const = 0;
  virtual QString GetShapeFontName() const = 0;

 protected:
  ~IZelDesignerEditInterface() = default;
};

}  // namespace orv
