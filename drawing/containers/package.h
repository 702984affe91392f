// A pack: shapes that were joined into one filled frame with a picture of its own. The frame stays
// when the pack has lost its shapes.
#pragma once

#include "drawing/containers/container.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDePackage : public TZWDeContainer {
 public:
  static const TZWDeShapeClass kClass;

  TZWDePackage();

  // The colours and the style that the frame is painted with: grey on a layer that is not printed.
  virtual TColor GetBrushColor() const;
  virtual TBrushStyle GetBrushStyle() const;
  virtual TColor GetPenColor() const;

  bool IsPack() const override { return true; }

  void RecalculateBounds(bool force) override;
  void MoveBy(float x, float y) override;
  void Resize(float width, float height) override;

  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;
  void PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) override;

  // Ignores `keepID`: a pack always takes the stored identifier. The document stores its members.
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;

  const TPropertyTable& Published() const override;

 protected:
  ~TZWDePackage() override = default;

 private:
  void PaintFrame(QPainter& canvas, double x, double y, double zoom,
                  const TzelDeviceCapsInfo* device);
};

}  // namespace orv
