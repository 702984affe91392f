// A shape's place in its drawing: who holds it, who follows it, and how what it does climbs from it
// over its containers to its layer and from there to the surface. This is the lowest of the classes
// that make up TZWDeShapeBase, each of which is never used alone.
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
  // Destroys the shape. While it is still complete it leaves its owner, which reports that, and
  // releases its observers. ShapePtr calls this; anybody may call it for a shape that lies in a
  // drawing.
  void Destroy();
  bool InDestroy() const { return FDestroying; }
  // The name under which the shape is stored and registered.
  const char* ClassName() const { return Published().ClassName; }

  // Null for a shape that stands alone, and for a layer.
  TZWDeContainer* GetOwner() const;
  TShapeSurface* GetSurface() const { return FSurface; }
  virtual void SetSurface(TShapeSurface* surface);
  // The layer among its owners.
  TZWDeLayer* GetLayer() const;
  // Whether `shape` is one of its owners.
  bool IsParent(const TZWDeShapeBase* shape) const;
  // Its place in its owner, -1 without one.
  virtual int GetIndex() const;

  TZWDeShapeStyles ShapeStyle() const { return FShapeStyle; }
  bool Has(TZWDeShapeStyle style) const { return FShapeStyle.Contains(style); }
  bool Visible() const { return FVisible; }
  void SetVisible(bool value);
  bool Locked() const { return FLocked; }
  void SetLocked(bool value);

  // Within a batch, changes are only counted: the owner hears of them once, at the outermost end.
  void BeginUpdate();
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }
  int UpdateCount() const { return FBatch.Depth(); }
  bool NeedsUpdate() const { return FChangeCount > 0; }
  void ResetChanges();
  // To be called before and after every change. That of a hidden shape reaches its owner only when
  // it is forced.
  void Changing();
  void Changed(bool force = false);
  void Refresh(bool force) { Changed(force); }

  // While it is locked, the shape does not pass its actions on.
  void BeginNotifyLock() { FNotifyLock.Begin(); }
  void EndNotifyLock() { FNotifyLock.End(); }
  bool GetNotifyLocked() const { return FNotifyLock.IsOpen(); }

  // Actions climb from the shape that they are about. NotifyUndo comes before the change.
  virtual void StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName);
  virtual void EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName);
  virtual void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName);
  // What was done since the last outermost batch began.
  const TZWDeActionList& ActionList() const { return FActionList; }

  // A box, in internal units, around all that the shape shows and where it can be hit. It is kept
  // from one change to the next, so that thousands of shapes can be passed over quickly.
  const TRectF& Extent() {
    if (!FExtentKnown) RefreshExtent();
    return FExtent;
  }

 protected:
  // Takes *this of TZWDeShapeBase.
  explicit TShapeNode(TZWDeShapeBase& self);
  virtual ~TShapeNode() = default;

  TZWDeShapeBase& Self() const { return FSelf; }
  TShapeOwner* Holder() const { return FOwner; }
  void StoreShapeStyle(TZWDeShapeStyles value) { FShapeStyle = value; }
  void StoreVisible(bool value) { FVisible = value; }
  void StoreLocked(bool value) { FLocked = value; }
  // Something inside has changed, and has itself reported to the surface where to draw.
  void ContentChanged();
  // What the shape shows of its own has changed. Changed says that too.
  void LookChanged() { FLookChanged = true; }

  virtual TRectF CalculateExtent() const = 0;
  // For a move that was not reported as a change.
  void ForgetExtent() { FExtentKnown = false; }

  // Hooks, run before all listeners.
  virtual void DoBeginUpdate() {}
  virtual void DoEndUpdate() {}
  virtual void DoChanging() {}
  virtual void DoChanged(bool /*force*/) {}
  // The geometry may be different: what is derived from it is to be calculated again.
  virtual void UpdateRegion() {}

  // Removes the shape from its holder before it is destroyed.
  virtual void LeaveHolder();
  // Destroys what the shape owns, while virtual calls still reach its own class.
  virtual void Dissolve() {}
  // Reports the shape's change to its holder.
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
  mutable int FLastIndex = 0;  // where the owner found it last
  bool FDestroying = false;
  bool FVisible = true;
  bool FLocked = false;
  bool FForced = false;
  bool FLookChanged = true;
  bool FExtentKnown = false;
};

}  // namespace orv
