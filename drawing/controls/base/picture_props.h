// The background picture of a control, and how it is placed.
#pragma once

#include "drawing/geometry/rects.h"
#include "drawing/pictures/picture_holder.h"
#include "drawing/properties/published_property.h"

namespace orv {

enum class TZWDePictureOrient {
  zwdpoTopLeft,
  zwdpoTopRight,
  zwdpoBottomLeft,
  zwdpoBottomRight,
  zwdpoCenter,
  zwdpoTiled,
  zwdpoStretch
};

class ORVDRAWENGR_EXPORT TZWDePictureProps : public TZWDePicture, public TPublisher {
 public:
  // Whether there is a visible picture with a size.
  bool HasPicture() const { return Visible() && !Empty() && Width() > 0 && Height() > 0; }

  // The margins of the picture at the left and right, and at the top and bottom.
  int HorizontalIndent() const { return FHorizontalIndent; }
  void SetHorizontalIndent(int value) { Set(FHorizontalIndent, Bounded(value)); }
  int VerticalIndent() const { return FVerticalIndent; }
  void SetVerticalIndent(int value) { Set(FVerticalIndent, Bounded(value)); }
  TZWDePictureOrient Orient() const { return FOrient; }
  void SetOrient(TZWDePictureOrient value) { Set(FOrient, value); }
  // Not used here, only kept for documents that store it. -1 for none.
  int PictureIndex() const { return FPictureIndex; }
  void SetPictureIndex(int value) { FPictureIndex = std::max(value, -1); }

  using TZWDePicture::Assign;
  void Assign(const TZWDePicture& source) override;
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

  // Draws the picture with the given size, clipped to `area`.
  void Draw(QPainter& painter, const TRect& area, QSize size) const;

 private:
  // Limits an indent that was read from a document.
  static int Bounded(int indent);
  void DrawTiles(QPainter& painter, const TRect& area, QSize size) const;
  template <typename T>
  void Set(T& field, T value) {
    if (field == value) return;
    field = value;
    if (HasPicture()) DoOnChange();
  }

  int FHorizontalIndent = 0;
  int FVerticalIndent = 0;
  int FPictureIndex = -1;
  TZWDePictureOrient FOrient = TZWDePictureOrient::zwdpoStretch;
};

}  // namespace orv
