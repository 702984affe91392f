// Lines of code in the printer's programming language, which the export inserts into the job
// unchanged. In the designer, they are shown as a small tile with a fixed size.
#pragma once

#include <QStringList>

#include "model/objects/boxes/rectangle.h"

namespace orv {

enum class TRuvoCodePosition {
  zelruvoNatural,
  zelruvoBeginning,
  zelruvoAfterJobStart,
  zelruvoBeforeQuantity,
  zelruvoAtEnd
};

class ZELOBJECTSDB_EXPORT TzelRuvo : public TzelCustomRectangle {
 public:
  static const TZWDeShapeClass kClass;

  TzelRuvo();

  const QStringList& Lines() const { return FLines; }
  void SetLines(const QStringList& value);
  TRuvoCodePosition CodePosition() const { return FRuvoCodePosition; }
  void SetRuvoCodePosition(TRuvoCodePosition value);

  TRectF GetDefaultBounds() const override { return {0, 0, kSide, kSide}; }
  void Resize(float, float) override { TzelCustomRectangle::Resize(kSide, kSide); }
  bool IsPrinted() const override { return false; }
  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

  // Sets the tile's own colours instead of those of the layer.
  void TakeLayerDefaults(const TzelLayerObjectsDefaultProperties&, IzelDocument&) override;
  void Assign(const TZWDeShapeBase& source) override;
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelRuvo() override = default;

  TRectF DraggedBox(const TRectF& r, int index, TPointF move) const override;

 private:
  static constexpr float kSide = 18;

  void SetTileColors();
  // The lines as one text, each followed by its line end.
  QString LinesText() const;
  void SetLinesText(const QString& value);

  QStringList FLines;
  TRuvoCodePosition FRuvoCodePosition = TRuvoCodePosition::zelruvoNatural;
};

}  // namespace orv
