// A shape's place in its drawing: its owner, its observers, and how its changes and actions are
// passed up through its containers to its layer and from there to the surface. This is the lowest
// base class of TZWDeShapeBase; none of them is used alone.
#pragma once

#include "drawing/changes/batch.h"
#include "drawing/changes/shape_action.h"
#include "drawing/changes/shape_notifier.h"
#include "drawing/geometry/rects.h"
#include "drawing/properties/published_property.h"
#include "drawing/shapes/shape_style.h"

namespace orv {

class TShapeOwner;
class TShapeSurface;
class TZWDeContainer;
class TZWDeLayer;

class ORVDRAWENGR_EXPORT TShapeNode : public TWatchedShape, public TPublisher {
 public:
  // Destroys the shape. While it is still complete, it leaves its owner, which reports that, and
  // releases its observers. ShapePtr calls this; anybody may call it for a shape in a drawing.
  void Destroy();
  bool InDestroy() const { return FDestroying; }
  // The name under which the shape is stored and registered.
  const char* ClassName() const { return Published().ClassName; }

  // The container that holds the shape. Null for a layer, and for a shape that lies in no
  // container.
  TZWDeContainer* GetOwner() const;
  TShapeSurface* GetSurface() const { return FSurface; }
  virtual void SetSurface(TShapeSurface* surface);
  // The layer that the shape lies on, at any depth. Null for none.
  TZWDeLayer* GetLayer() const;
  // Whether `shape` contains this one, at any depth.
  bool IsParent(const TZWDeShapeBase* shape) const;
  // The shape's index in its owner, -1 without one.
  virtual int GetIndex() const;

  TZWDeShapeStyles ShapeStyle() const { return FShapeStyle; }
  bool Has(TZWDeShapeStyle style) const { return FShapeStyle.Contains(style); }
  bool Visible() const { return FVisible; }
  void SetVisible(bool value);
  bool Locked() const { return FLocked; }
  void SetLocked(bool value);

  // Within a batch, changes are only counted: the owner is notified once, when the outermost batch
  // ends.
  void BeginUpdate();
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }
  int UpdateCount() const { return FBatch.Depth(); }
  bool NeedsUpdate() const { return FChangeCount > 0; }
  void ResetChanges();
  // To be called before and after every change. A change of a hidden shape is reported to its owner
  // only with `force`.
  void Changing();
  void Changed(bool force = false);
  void Refresh(bool force) { Changed(force); }

  // While this lock is held, the shape does not pass on any actions to its owner.
  void BeginNotifyLock() { FNotifyLock.Begin(); }
  void EndNotifyLock() { FNotifyLock.End(); }
  bool GetNotifyLocked() const { return FNotifyLock.IsOpen(); }

  // These functions pass an action of `shape` on to the owner. NotifyUndo must be called before the
  // change.
  virtual void StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName);
  virtual void EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName);
  virtual void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName);
  // The actions since the last outermost batch began.
  const TZWDeActionList& ActionList() const { return FActionList; }

  // A rectangle, in internal units, around everything that the shape paints and where it can be
  // hit. It is cached until the next change, so that searches can skip thousands of shapes quickly.
  const TRectF& Extent() {
    if (!FExtentKnown) RefreshExtent();
    return FExtent;
  }

 protected:
  // TZWDeShapeBase passes itself (`*this`).
  explicit TShapeNode(TZWDeShapeBase& self);
  virtual ~TShapeNode() = default;

  TZWDeShapeBase& Self() const { return FSelf; }
  TShapeOwner* Holder() const { return FOwner; }
  void StoreShapeStyle(TZWDeShapeStyles value) { FShapeStyle = value; }
  void StoreVisible(bool value) { FVisible = value; }
  void StoreLocked(bool value) { FLocked = value; }
  // Reports a change of the shape's children, which have themselves reported to the surface where
  // to redraw.
  void ContentChanged();
  // Marks the shape itself as looking different, so that its area is redrawn. Changed does that
  // too.
  void LookChanged() { FLookChanged = true; }

  virtual TRectF CalculateExtent() const = 0;
  // Discards the cached extent, after a move that was not reported as a change.
  void ForgetExtent() { FExtentKnown = false; }

  // Hooks, called before all listeners.
  virtual void DoBeginUpdate() {}
  virtual void DoEndUpdate() {}
  virtual void DoChanging() {}
  virtual void DoChanged(bool /*force*/) {}
  // Called when the geometry may have changed, to recalculate the values that depend on it.
  virtual void UpdateRegion() {}

  // Removes the shape from its owner, or a layer from its surface, before it is destroyed.
  virtual void LeaveHolder();
  // Destroys the objects that the shape owns. It is called before the destructor, so that virtual
  // functions of derived classes can still be called.
  virtual void Dissolve() {}
  // Reports the shape's change to its owner, or a layer's change to its surface.
  virtual void PassChangeOn();

 private:
  friend class TZWDeContainer;
  void Report(bool force);
  void Deliver();
  void RefreshExtent();
  void TellArea();
  bool PassesActions() const { return FOwner && !GetNotifyLocked(); }

  TZWDeShapeBase& FSelf;
  TShapeOwner* FOwner = nullptr;
  TShapeSurface* FSurface = nullptr;
  TRectF FExtent;
  TZWDeActionList FActionList;
  TZWDeShapeStyles FShapeStyle{TZWDeShapeStyle::zwssCanHottrack, TZWDeShapeStyle::zwssUsesPen};
  TNesting FBatch;
  int FChangeCount = 0;
  TNesting FNotifyLock;
  mutable int FLastIndex = 0;  // the index at which the owner found the shape last
  bool FDestroying = false;
  bool FVisible = true;
  bool FLocked = false;
  bool FForced = false;
  bool FLookChanged = true;
  bool FExtentKnown = false;
};

}  // namespace orv
