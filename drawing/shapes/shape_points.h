// The points and free handles of a shape, and which of its points are selected.
#pragma once

#include <span>

#include "drawing/shapes/point.h"
#include "drawing/shapes/shape_node.h"

namespace orv {

// The result of a hit test for curve handles: the point's index and the handle's, 0 or 1.
struct TPointControlHit {
  int PartIndex = -1;
  int SubIndex = -1;
};

class ORVDRAWENGR_EXPORT TShapePoints : public TShapeNode {
 public:
  using PointPtr = std::unique_ptr<TZWDePoint>;
  using ControlPtr = std::unique_ptr<TZWDeControl>;

  // The points in the order of the outline. Functions with an invalid index return null or (0, 0),
  // or change nothing.
  int GetPointCount() const { return static_cast<int>(FPoints.size()); }
  TZWDePoint* GetPoint(int index) const;
  virtual TPointF GetPointValue(int index) const;
  virtual void SetPointValue(int index, TPointF value);
  virtual TDPointArray GetPointArray() const;
  int IndexOf(const TZWDePoint* point) const;  // -1 for none of this shape's
  bool Exists(const TZWDePoint* point) const { return IndexOf(point) >= 0; }

  // Appends a point. This works for every shape; Add decides whether users may add points.
  TZWDePoint* InsertPoint(PointPtr point);
  PointPtr RemovePoint(const TZWDePoint* point);
  void ClearPoints();
  // Appends a point for the user. Null for a shape whose points are fixed.
  virtual TZWDePoint* Add(float /*x*/, float /*y*/) { return nullptr; }
  // Inserts a point where the outline passes near `p`. Null when it does not.
  virtual TZWDePoint* ApproxInsert(TPointF /*p*/, float /*fuzz*/) { return nullptr; }

  int GetControlCount() const { return static_cast<int>(FControls.size()); }
  TZWDeControl* GetControl(int index) const;
  int IndexOfControl(const TZWDeControl* control) const;
  bool ControlExists(const TZWDeControl* control) const { return IndexOfControl(control) >= 0; }
  TZWDeControl* InsertControl(ControlPtr control);
  ControlPtr RemoveControl(const TZWDeControl* control);
  void ClearControls();

  // The index of the free handle that lies at `p`, -1 for none.
  virtual int ControlAt(TPointF p, float fuzz) const;
  // Finds the curve handle that lies at `p`. Shapes with curves override this.
  virtual TPointControlHit PointControlAt(TPointF /*p*/, float /*fuzz*/, bool /*selected*/) const {
    return {};
  }

  // Opens a batch in which several points or free handles move. Its end reports one change, unless
  // the shape itself is in a batch.
  void BeginPointUpdate() { FPointUpdate.Begin(); }
  void EndPointUpdate() { EndPartUpdate(FPointUpdate); }
  bool InPointUpdate() const { return FPointUpdate.IsOpen(); }
  void BeginControlUpdate() { FControlUpdate.Begin(); }
  void EndControlUpdate() { EndPartUpdate(FControlUpdate); }
  bool InControlUpdate() const { return FControlUpdate.IsOpen(); }

  // The selected points in the order in which they were selected. IsSelected is false for all
  // points of a locked shape.
  std::span<TZWDePoint* const> Selections() const { return FSelection; }
  int SelectionCount() const { return static_cast<int>(FSelection.size()); }
  bool IsSelected(const TZWDePoint* point) const;
  bool IsSelected(int index) const { return IsSelected(GetPoint(index)); }
  void SelectAll();
  void ClearSelection();
  // Selects only this point. Null clears the selection.
  void Select(TZWDePoint* point);
  void AddSelection(TZWDePoint* point) { AddSelections({&point, 1}); }
  void AddSelections(std::span<TZWDePoint* const> points);
  void RemoveSelection(TZWDePoint* point) { RemoveSelections({&point, 1}); }
  void RemoveSelections(std::span<TZWDePoint* const> points);

 protected:
  using TShapeNode::TShapeNode;

  // Hooks. A removed point or handle still exists while its hook runs.
  virtual void PointAdded(TZWDePoint&) {}
  virtual void PointRemoved(TZWDePoint&) {}
  virtual void PointChanging(TZWDePoint&) {}
  virtual void PointChanged(TZWDePoint&) {}
  virtual void ControlAdded(TZWDeControl&) {}
  virtual void ControlRemoved(TZWDeControl&) {}
  virtual void ControlChanging(TZWDeControl&) {}
  virtual void ControlChanged(TZWDeControl&) {}
  // Hooks that may adjust the new position of a point or free handle.
  virtual void PointIsChanging(const TZWDePoint&, float& /*x*/, float& /*y*/) {}
  virtual void ControlIsChanging(const TZWDeControl&, float& /*x*/, float& /*y*/) {}
  virtual void SelectionChanged() { Changed(); }

  void MovePoint(int from, int to);

 private:
  template <typename Part>
  friend class TShapePart;
  friend class TZWDePoint;

  void EndPartUpdate(TNesting& batch);
  template <typename Part>
  Part* AddPart(std::vector<std::unique_ptr<Part>>& list, std::unique_ptr<Part> part);
  template <typename Part>
  std::unique_ptr<Part> TakePart(std::vector<std::unique_ptr<Part>>& list, int index);
  template <typename Part>
  void ClearParts(std::vector<std::unique_ptr<Part>>& list);

  // These overloads allow templates to treat points and free handles in the same way.
  int IndexOfPart(const TZWDePoint& point) const { return IndexOf(&point); }
  int IndexOfPart(const TZWDeControl& control) const { return IndexOfControl(&control); }
  void PartIsChanging(const TZWDePoint& p, float& x, float& y) { PointIsChanging(p, x, y); }
  void PartIsChanging(const TZWDeControl& c, float& x, float& y) { ControlIsChanging(c, x, y); }
  void PartChanging(TZWDePoint& point) { PointChanging(point); }
  void PartChanging(TZWDeControl& control) { ControlChanging(control); }
  void PartChanged(TZWDePoint& point) { PointChanged(point); }
  void PartChanged(TZWDeControl& control) { ControlChanged(control); }
  void PartAdded(TZWDePoint& point) { PointAdded(point); }
  void PartAdded(TZWDeControl& control) { ControlAdded(control); }
  void PartRemoved(TZWDePoint& point);
  void PartRemoved(TZWDeControl& control) { ControlRemoved(control); }

  std::vector<PointPtr> FPoints;
  std::vector<ControlPtr> FControls;
  std::vector<TZWDePoint*> FSelection;
  TNesting FPointUpdate;
  TNesting FControlUpdate;
};

}  // namespace orv
