// A tool that is attached to an editor, with the points that it has gathered. While it is attached,
// the editor is in zwesToolEdit and leaves the mouse to it.
#pragma once

#include <QCursor>

#include "drawing/changes/batch.h"
#include "drawing/geometry/points.h"
#include "drawing/styles/shape_pen.h"

namespace orv {

class TZWDeShapeBase;
class TZWDeToolBase;

// The editor. It does not own its tool.
class TToolOwner {
 public:
  virtual void SetCurrentTool(TZWDeToolBase* tool) = 0;

 protected:
  ~TToolOwner() = default;
};

struct TZWDeToolPaintData {
  TColor LineColor = clNone;
  TPenStyle LineStyle = TPenStyle::psSolid;
  TPenMode LineMode = TPenMode::pmCopy;
};

class ORVDRAWENGR_EXPORT TZWDeToolBase {
 public:
  // Becomes the owner's current tool, until it is destroyed or another takes its place.
  explicit TZWDeToolBase(TToolOwner* owner = nullptr);
  TZWDeToolBase(const TZWDeToolBase&) = delete;
  TZWDeToolBase& operator=(const TZWDeToolBase&) = delete;
  virtual ~TZWDeToolBase();

  TToolOwner* Owner() const { return FOwner; }

  // In internal units. An index outside the list gives (0, 0) or changes nothing.
  const TDPointArray& Points() const { return FPoints; }
  int Count() const { return static_cast<int>(FPoints.size()); }
  TPointF GetPoint(int index) const;
  void SetPoint(int index, TPointF p);
  virtual void Add(TPointF p);
  // These two report no change.
  virtual void Delete(int index);
  virtual void Clear() { FPoints.clear(); }
  void Assign(const TZWDeToolBase& source);

  // The changes of a batch are reported once, at its end.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();

  // At an offset that is added after zooming.
  virtual void Paint(QPainter& /*canvas*/, double /*x*/, double /*y*/,
                     const TZWDeToolPaintData& /*data*/, double /*zoom*/) {}
  virtual void Process() {}

  QCursor Cursor;

 protected:
  virtual void DoChanged() {}

 private:
  friend class TZWDeCustomEditor;
  // A tool that gets an owner loses its points.
  void SetOwner(TToolOwner* owner);
  void Changed();
  bool HasPoint(int index) const { return index >= 0 && index < Count(); }

  TToolOwner* FOwner = nullptr;
  TDPointArray FPoints;
  TNesting FBatch;
  bool FChangePending = false;
};

// A straight line: a third point takes the place of the second.
class ORVDRAWENGR_EXPORT TZWDeKnifeTool : public TZWDeToolBase {
 public:
  using TZWDeToolBase::TZWDeToolBase;

  void Add(TPointF p) override;
  void Paint(QPainter& canvas, double x, double y, const TZWDeToolPaintData& data,
             double zoom) override;
  // The drawing library has no shapes that can be cut.
  virtual void Cut(TZWDeShapeBase& /*shape*/) {}
};

}  // namespace orv
