// The registered symbologies, by category.
#pragma once

#include <QTreeWidget>
#include <functional>

namespace orv {

struct TZWDeShapeClass;

class TSymbologyTree : public QTreeWidget {
 public:
  TSymbologyTree();

  // Lists the symbologies registered now, and selects `symbology` without calling OnSelect.
  void SelectBCNode(const TZWDeShapeClass* symbology);

  std::function<void(const TZWDeShapeClass&)> OnSelect;

 private:
  void Fill();
};

}  // namespace orv
