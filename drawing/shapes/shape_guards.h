// Guards that hold a batch, a notification lock or an action of a shape open while they live.
#pragma once

#include "drawing/changes/batch.h"
#include "drawing/shapes/shape_base.h"

namespace orv {

using TShapeUpdate =
    THold<TZWDeShapeBase, &TZWDeShapeBase::BeginUpdate, &TZWDeShapeBase::EndUpdate>;
using TPointUpdate =
    THold<TZWDeShapeBase, &TZWDeShapeBase::BeginPointUpdate, &TZWDeShapeBase::EndPointUpdate>;
using TControlUpdate =
    THold<TZWDeShapeBase, &TZWDeShapeBase::BeginControlUpdate, &TZWDeShapeBase::EndControlUpdate>;
using TNotifyLock =
    THold<TZWDeShapeBase, &TZWDeShapeBase::BeginNotifyLock, &TZWDeShapeBase::EndNotifyLock>;

class [[nodiscard]] TShapeAction {
 public:
  // `subject` is the shape to which the action applies, and `reporter` the shape that reports it to
  // its owners.
  TShapeAction(TZWDeShapeBase& reporter, TZWDeShapeBase& subject, TZWDeAction action,
               const QString& propName = {})
      : FReporter(reporter), FSubject(subject), FAction(action), FPropName(propName) {
    FReporter.StartAction(FSubject, FAction, FPropName);
  }
  TShapeAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName = {})
      : TShapeAction(shape, shape, action, propName) {}
  TShapeAction(const TShapeAction&) = delete;
  TShapeAction& operator=(const TShapeAction&) = delete;
  ~TShapeAction() { FReporter.EndAction(FSubject, FAction, FPropName); }

  // To be called right before the change.
  void NotifyUndo() const { FReporter.NotifyUndo(FSubject, FAction, FPropName); }

 private:
  TZWDeShapeBase& FReporter;
  TZWDeShapeBase& FSubject;
  TZWDeAction FAction;
  QString FPropName;
};

}  // namespace orv
