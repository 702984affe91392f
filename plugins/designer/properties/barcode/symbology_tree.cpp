#include "plugins/designer/properties/barcode/symbology_tree.h"

#include <QTextDocument>
#include <QTextDocumentFragment>

#include "common/text/translate.h"
#include "model/objects/barcodes/types/barcode_registry.h"

namespace orv {
namespace {

using namespace TzelRegisterBarcode;
using enum TzelBarcodeCategory;

QString HintOf(const QString& help) {
  return Qt::convertFromPlainText(QTextDocumentFragment::fromHtml(help).toPlainText(),
                                  Qt::WhiteSpaceNormal);
}

// The row of a symbology. Its tool tip is only created when it is shown.
class TSymbologyItem : public QTreeWidgetItem {
 public:
  TSymbologyItem(QTreeWidgetItem* category, const QString& name)
      : QTreeWidgetItem(category, QStringList(name)) {}

  QVariant data(int column, int role) const override {
    if (role != Qt::ToolTipRole) return QTreeWidgetItem::data(column, role);
    return HintOf(GetBarcodeHelpText(FindBarcodeClass(text(0))));
  }
};

}  // namespace

TSymbologyTree::TSymbologyTree() {
  setObjectName("vtBCList");
  setHeaderHidden(true);
  setUniformRowHeights(true);
  connect(this, &QTreeWidget::currentItemChanged, this, [this](const QTreeWidgetItem* item) {
    const TZWDeShapeClass* const symbology =
        item && item->parent() ? FindBarcodeClass(item->text(0)) : nullptr;
    if (symbology) OnSelect(*symbology);
  });
}

void TSymbologyTree::Fill() {
  clear();
  QFont bold = font();
  bold.setBold(true);
  for (const TzelBarcodeCategory category :
       {bcBCCat_1D, bcBCCat_2D, bcBCCat_GS1, bcBCCat_Composite}) {
    auto* const root = new QTreeWidgetItem(this, {Tr(DisplayTextForBarcodeCategory(category))});
    root->setFont(0, bold);
    root->setBackground(0, QColor(190, 190, 190));
    root->setForeground(0, Qt::black);
    root->setToolTip(0, HintOf(Tr(GetCategoryHelpText(category))));
    root->setFlags(Qt::ItemIsEnabled);
    for (int i = 0; i < CountInCategory(category); ++i)
      new TSymbologyItem(root, GetBarcodeNameByIndex(category, i));
  }
  expandAll();
}

void TSymbologyTree::SelectBCNode(const TZWDeShapeClass* symbology) {
  const QSignalBlocker quiet(this);
  Fill();
  const TzelBarcodeCategory category = GetBarcodeCategory(symbology);
  setCurrentItem(topLevelItem(static_cast<int>(category))
                     ->child(GetBarcodeIndexInCategory(category, symbology)));
  scrollTo(currentIndex(), PositionAtCenter);
}

}  // namespace orv
