// Hold a batch, a lock or an action open for as long as they live.
#pragma once

#include <exception>

#include "drawing/shapes/shape_base.h"

namespace orv {

template <auto Begin, auto End, typename Held = TZWDeShapeBase>
class [[nodiscard]] TShapeHold {
 public:
  explicit TShapeHold(Held& held) : FHeld(held) { (FHeld.*Begin)(); }
  TShapeHold(const TShapeHold&) = delete;
  TShapeHold& operator=(const TShapeHold&) = delete;
  // The end of a batch runs all that reacts to the changes. When that fails, the caller hears of
  // it, unless another failure ended the scope.
  ~TShapeHold() noexcept(false) {
    try {
      (FHeld.*End)();
    } catch (...) {
      if (std::uncaught_exceptions() == FFailures) throw;
    }
  }

 private:
  Held& FHeld;
  int FFailures = std::uncaught_exceptions();
};

using TShapeUpdate = TShapeHold<&TZWDeShapeBase::BeginUpdate, &TZWDeShapeBase::EndUpdate>;
using TPointUpdate = TShapeHold<&TZWDeShapeBase::BeginPointUpdate, &TZWDeShapeBase::EndPointUpdate>;
using TControlUpdate =
    TShapeHold<&TZWDeShapeBase::BeginControlUpdate, &TZWDeShapeBase::EndControlUpdate>;
using TNotifyLock = TShapeHold<&TZWDeShapeBase::BeginNotifyLock, &TZWDeShapeBase::EndNotifyLock>;

class [[nodiscard]] TShapeAction {
 public:
  // `subject` is what the action is about, `reporter` from where it climbs.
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
