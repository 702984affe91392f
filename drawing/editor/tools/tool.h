// A tool that takes over the mouse in an editor and collects points. While it is attached, the
// editor is in the state zwesToolEdit.
#pragma once

#include <QCursor>

#include "drawing/changes/batch.h"
#include "drawing/geometry/points.h"
#include "drawing/styles/shape_pen.h"

namespace orv {

class TZWDeShapeBase;
class TZWDeToolBase;

// The interface of an editor to its tool. It does not own the tool.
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
  // Makes this the owner's current tool until it is destroyed or replaced.
  explicit TZWDeToolBase(TToolOwner* owner = nullptr);
  TZWDeToolBase(const TZWDeToolBase&) = delete;
  TZWDeToolBase& operator=(const TZWDeToolBase&) = delete;
  virtual ~TZWDeToolBase();

  TToolOwner* Owner() const { return FOwner; }

  // The collected points in internal units. An invalid index gives (0, 0) or changes nothing.
  const TDPointArray& Points() const { return FPoints; }
  int Count() const { return static_cast<int>(FPoints.size()); }
  TPointF GetPoint(int index) const;
  void SetPoint(int index, TPointF p);
  virtual void Add(TPointF p);
  // Delete and Clear do not report a change.
  virtual void Delete(int index);
  virtual void Clear() { FPoints.clear(); }
  void Assign(const TZWDeToolBase& source);

  // The changes of a batch are reported once, at its end.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();

  // Paints the tool scaled by `zoom` and then moved by (x, y).
  virtual void Paint(QPainter& /*canvas*/, double /*x*/, double /*y*/,
                     const TZWDeToolPaintData& /*data*/, double /*zoom*/) {}
  virtual void Process() {}

  QCursor Cursor;

 protected:
  virtual void DoChanged() {}

 private:
  friend class TZWDeCustomEditor;
  // Attaches the tool to an owner, which clears its points.
  void SetOwner(TToolOwner* owner);
  void Changed();
  bool HasPoint(int index) const { return index >= 0 && index < Count(); }

  TToolOwner* FOwner = nullptr;
  TDPointArray FPoints;
  TNesting FBatch;
  bool FChangePending = false;
};

// A tool for drawing a straight cutting line. A third point replaces the second one.
class ORVDRAWENGR_EXPORT TZWDeKnifeTool : public TZWDeToolBase {
 public:
  using TZWDeToolBase::TZWDeToolBase;

  void Add(TPointF p) override;
  void Paint(QPainter& canvas, double x, double y, const TZWDeToolPaintData& data,
             double zoom) override;
  // Does nothing here, since the drawing library has no shapes that can be cut.
  virtual void Cut(TZWDeShapeBase& /*shape*/) {}
};

}  // namespace orv
