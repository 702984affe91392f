#include "packages/framework/controls/font_combo_box.h"

#include <QFontDatabase>
#include <QStyledItemDelegate>

#include "common/font_manager.h"

namespace orv {
namespace {

// Draws each font name in its own font. A font is only loaded when its row is painted.
class TFaceDelegate : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

  QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const override {
    const QSize text = option.fontMetrics.size(0, index.data().toString());
    return text * 1.4;
  }

 protected:
  void initStyleOption(QStyleOptionViewItem* option, const QModelIndex& index) const override {
    QStyledItemDelegate::initStyleOption(option, index);
    const QString face = zelFontManager->FaceOf(option->text);
    if (QFontDatabase::writingSystems(face).contains(QFontDatabase::Latin))
      option->font.setFamilies({face});
  }
};

}  // namespace

TzelFontComboBox::TzelFontComboBox(QWidget* parent) : QComboBox(parent) {
  setMaxVisibleItems(20);
  setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
  setMinimumContentsLength(16);
  setItemDelegate(new TFaceDelegate(this));
  addItems(*zelFontManager->LockList());
}

void TzelFontComboBox::SetFontName(const QString& name) {
  if (name == currentText()) return;
  if (std::exchange(FHasExtraName, false)) removeItem(0);
  FHasExtraName = !name.isEmpty() && findText(name) < 0;
  if (FHasExtraName) insertItem(0, name);
  setCurrentIndex(findText(name));
}

}  // namespace orv
