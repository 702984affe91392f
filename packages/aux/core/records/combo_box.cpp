#include "packages/aux/core/records/combo_box.h"

#include <QAbstractItemView>
#include <QCoreApplication>
#include <QProxyStyle>
#include <QScreen>
#include <QScrollBar>
#include <QWheelEvent>

namespace orv {
namespace {

constexpr int kDropDownRows = 20;

// Shows the drop-down list as a list. The Fusion style would show fixed entries as a menu, which
// can be as high as the screen and has no room for headers.
class TDropDownStyle : public QProxyStyle {
 public:
  explicit TDropDownStyle(QObject* parent) : QProxyStyle(QStringLiteral("Fusion")) {
    setParent(parent);
  }

  int styleHint(StyleHint hint, const QStyleOption* option, const QWidget* widget,
                QStyleHintReturn* data) const override {
    return hint == SH_ComboBox_Popup ? 0 : QProxyStyle::styleHint(hint, option, widget, data);
  }
};

}  // namespace

TAdvComboBox::TAdvComboBox(QWidget* parent) : QComboBox(parent) {
  static const auto style = new TDropDownStyle(QCoreApplication::instance());
  setStyle(style);
  setMaxVisibleItems(kDropDownRows);
  setInsertPolicy(NoInsert);
  setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
  setMinimumContentsLength(4);
  setFocusPolicy(Qt::StrongFocus);  // not by the mouse wheel
}

void TAdvComboBox::SetTypingAllowed(bool value) {
  setEditable(value);
  // If "12" were completed to "1234", shorter values would be hard to enter.
  if (value) setCompleter(nullptr);
}

void TAdvComboBox::showPopup() {
  if (AutoDropWidth) {
    int needed = ItemsWidth() + 2 * view()->frameWidth();
    if (count() > maxVisibleItems()) needed += view()->verticalScrollBar()->sizeHint().width();
    view()->setMinimumWidth(std::min({needed, MaxDropWidth, screen()->availableSize().width()}));
  }
  QComboBox::showPopup();
}

// Scrolling past the box must not change its value.
void TAdvComboBox::wheelEvent(QWheelEvent* event) {
  hasFocus() ? QComboBox::wheelEvent(event) : event->ignore();
}

int TAdvComboBox::ItemsWidth() {
  constexpr int kPadding = 8;
  int widest = 0;
  for (int i = 0; i < count(); ++i)
    widest = std::max(widest, fontMetrics().horizontalAdvance(itemText(i)));
  return widest + kPadding;
}

}  // namespace orv
