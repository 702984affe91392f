// The registered symbologies, by category.
#pragma once

#include <QTreeWidget>
#include <functional>

namespace orv {

struct TZWDeShapeClass;

class TSymbologyTree : public QTreeWidget {
 public:
  TSymbologyTree();

  // Lists what is registered now, and selects the class without telling.
  void SelectBCNode(const TZWDeShapeClass* symbology);

  std::function<void(const TZWDeShapeClass&)> OnSelect;

 private:
  void Fill();
};

}  // namespace orv
