// Observes shapes, wherever they are, and reports when one of them changes or is destroyed.
#pragma once

#include <functional>

#include "base/observer_list.h"
#include "orvdrawengr_export.h"

namespace orv {

class TZWDeShapeBase;
class TZWDeShapeNotifier;

// The observed side of a shape. TZWDeShapeBase derives from it and notifies its observers with it.
class ORVDRAWENGR_EXPORT TWatchedShape {
 public:
  TWatchedShape(const TWatchedShape&) = delete;
  TWatchedShape& operator=(const TWatchedShape&) = delete;

 protected:
  // The shape passes itself (`*this`), as this is one of its base classes.
  explicit TWatchedShape(TZWDeShapeBase& shape) : FShape(shape) {}
  ~TWatchedShape() { NotifyDestroy(); }

  void NotifyChanging();
  void NotifyChanged();
  // Fires OnDestroy of every notifier and unregisters it. From then on no notifier can register.
  void NotifyDestroy();

 private:
  friend class TZWDeShapeNotifier;

  TZWDeShapeBase& FShape;
  base::ObserverList<TZWDeShapeNotifier> FNotifiers;
  bool FGone = false;
};

class ORVDRAWENGR_EXPORT TZWDeShapeNotifier {
 public:
  using ShapeEvent = std::function<void(TZWDeShapeNotifier& sender, TZWDeShapeBase& shape)>;

  TZWDeShapeNotifier() = default;
  TZWDeShapeNotifier(const TZWDeShapeNotifier&) = delete;
  TZWDeShapeNotifier& operator=(const TZWDeShapeNotifier&) = delete;
  ~TZWDeShapeNotifier() { UnregisterAll(); }

  // Does nothing for a shape that is watched already or is being destroyed.
  void RegisterShape(TWatchedShape& shape);
  void UnregisterShape(TWatchedShape& shape);
  void UnregisterAll();

  int Count() const { return FShapes.Count(); }
  // Null for an index outside the list.
  TZWDeShapeBase* Shapes(int index) const;

  // A notifier must not be destroyed by its own events.
  ShapeEvent OnChanging;
  ShapeEvent OnChange;
  ShapeEvent OnDestroy;

 private:
  friend class TWatchedShape;
  void Fire(const ShapeEvent& event, const TWatchedShape& shape) {
    if (event) event(*this, shape.FShape);
  }

  base::ObserverList<TWatchedShape> FShapes;
};

}  // namespace orv
