// Finds objects that lie under white or under another ink. A printer prints all inks on top of each
// other, so the hidden dots must not be sent.
#pragma once

#include <optional>

#include "drawing/geometry/rects.h"
#include "export/run/helper.h"

namespace orv {

// Fills the helper's CoveredObjects and LightObjects. Each run needs a new finder.
class TCoverFinder {
 public:
  explicit TCoverFinder(TQLHelper& helper);

  // Has to be called for the first element. `painted` are the printed objects, the lowest first.
  void Find(const std::vector<TZWDeShapeBase*>& painted);
  // Has to be called for each later element: adds the objects that new data has brought under
  // others.
  void FindFurther();

 private:
  struct TPaintedObject {
    TZWDeShapeBase* Shape = nullptr;
    std::optional<TColor> Ink = {};  // the object's only ink, if it has just one
    TRectF Box = {};                 // in internal units
    QString Text = {};               // the text that the box was measured with
  };
  using TCovers = std::vector<const TPaintedObject*>;

  void Measure(TPaintedObject& object) const;
  void FindLightObjects();
  bool LiesOnDark(size_t index) const;
  void FindCoversOf(size_t index);
  void Report(const char* message, const TZWDeShapeBase& shape);
  bool MayHide(const TPaintedObject& cover, const TPaintedObject& object) const;
  bool HideDots(const TCovers& covers, const TPaintedObject& object) const;
  bool HasHiddenDots(const TPaintedObject& object, const TRectF& box,
                     std::span<TZWDeShapeBase* const> covers, QColor ground) const;

  TQLHelper& FHelper;
  const TRectF FLabel;
  // Empty for most labels, because they hold nothing that could hide anything.
  std::vector<TPaintedObject> FObjects;
  std::unordered_set<const TZWDeShapeBase*> FReported;
};

}  // namespace orv
