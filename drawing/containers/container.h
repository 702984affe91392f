// A shape that holds other shapes, back to front: the first is painted first. It passes on to its
// owner what its children report. Packs, groups and layers derive from it.
#pragma once

#include <span>

#include "drawing/shapes/shape_owner.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeContainer : public TShapeOwner {
 public:
  TZWDeContainer& Container() final { return *this; }

  int ItemCount() const { return static_cast<int>(FItems.size()); }
  // Null for an index outside the list.
  TZWDeShapeBase* GetItem(int index) const;
  // The children, for loops that neither insert nor remove any.
  std::span<const ShapePtr> Items() const { return FItems; }
  int IndexOf(const TZWDeShapeBase* shape) const final;
  // Returns whether the shape is in this container, at any depth.
  bool Exists(const TZWDeShapeBase* shape) const;

  // Adds the shape in front of the other children. Returns false, and leaves the shape to the
  // caller, if this container cannot contain it: the container itself, one that contains this
  // container, or a layer.
  bool Add(ShapePtr&& shape);
  // Moves the shape here from the container that holds it.
  bool Add(TZWDeShapeBase& shape);
  // Like Add, but inserts the shape at `index`. Also returns false for an index outside 0 to the
  // count.
  bool Insert(int index, ShapePtr&& shape);
  bool Insert(int index, TZWDeShapeBase& shape);
  ShapePtr Extract(TZWDeShapeBase& shape) final;
  void Remove(TZWDeShapeBase& shape);
  void Delete(int index);
  virtual void Clear();

  void BringToFront(TZWDeShapeBase& shape);
  void SendToBack(TZWDeShapeBase& shape);
  void BringForward(TZWDeShapeBase& shape);
  void SendBackward(TZWDeShapeBase& shape);
  // Moves a child to another index. One beyond the last counts as the last.
  void ReorderShape(int currentIndex, int newIndex);

  TZWDeShapeBase* ShapeByID(uint32_t id) const override;
  // Finds a shape by its case-sensitive name, also in groups, but not in packs.
  TZWDeShapeBase* ShapeByName(const QString& name) const;
  // Returns the rearmost visible child at `p`, or null if there is none.
  virtual TZWDeShapeBase* ShapeAtPos(TPointF p, float fuzz, bool editing) const;

  // Whether the children are a part of this shape, so that searches by name and enumerations skip
  // them.
  virtual bool IsPack() const { return false; }

  // A container has its four corners as points, clockwise from the top left.
  TPointF GetPointValue(int index) const override;
  void SetPointValue(int index, TPointF value) override;
  int PointAt(TPointF p, float fuzz) const override;

  TRectF GetBounds() const override { return FBounds; }
  void RecalculateBounds(bool force) override;
  using TZWDeShapeBase::SetBounds;
  void SetBounds(float left, float top, float width, float height) override;
  // Scales the children along with the container. A width or height below 0.01 becomes 0.01.
  void Resize(float width, float height) override;
  bool IsOnLine(TPointF) const override { return false; }
  bool InRect(const TRectF& r) const override;

  void LoadBoundsFromXML(pugi::xml_node node) override;
  void SaveBoundsToXML(pugi::xml_node node) const override;

  void SetSurface(TShapeSurface* surface) override;

  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;
  void PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) override;
  void DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                     const TZWDeSelectionData& data, double zoom) override;

  // Children call these on their owner.
  void DoShapeChanging(TZWDeShapeBase& shape) final;
  void DoShapeChanged(TZWDeShapeBase& shape) override;
  void DoShapeInserted(TZWDeShapeBase& shape);
  void DoShapeRemoved(TZWDeShapeBase& shape);
  void DoShapeCleared(TZWDeShapeBase& container);
  void DoShapeReordering(int curIndex, int newIndex);
  void DoShapeReordered(int curIndex, int newIndex);

 protected:
  TZWDeContainer();
  ~TZWDeContainer() override = default;

  void StoreBounds(const TRectF& value) { FBounds = value; }
  TRectF CalculateExtent() const override;
  void DoChanged(bool force) override;
  void Dissolve() override { Clear(); }

  virtual bool CanInsertShape(const TZWDeShapeBase& shape) const;
  // Hooks for derived classes. By default, ShapeRemoved, ShapeCleared and ShapeReordered also call
  // the owner's hook, which therefore runs twice for each change.
  virtual void ShapeChanging(TZWDeShapeBase&) {}
  virtual void ShapeChanged(TZWDeShapeBase&) {}
  virtual void ShapeInserted(TZWDeShapeBase&) {}
  virtual void ShapeReordering(int /*curIndex*/, int /*newIndex*/) {}
  virtual void ShapeRemoved(TZWDeShapeBase& shape);
  virtual void ShapeCleared(TZWDeShapeBase& container);
  virtual void ShapeReordered(int curIndex, int newIndex);

 private:
  bool Accepts(const TZWDeShapeBase& shape) const;
  bool Accepts(int index, const TZWDeShapeBase& shape) const;
  void TakeIn(int index, ShapePtr shape);
  void Restack(TZWDeShapeBase& shape, int newIndex, TZWDeAction action);
  void Move(int from, int to);

  std::vector<ShapePtr> FItems;
  TRectF FBounds;
};

// The shape as a container, null when it is none. Texts and barcodes are containers too, but
// without zwssIsContainer: their children are parts of them and not stored one by one.
ORVDRAWENGR_EXPORT TZWDeContainer* AsContainer(TZWDeShapeBase& shape);

}  // namespace orv
