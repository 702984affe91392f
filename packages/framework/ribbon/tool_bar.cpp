#include "packages/framework/ribbon/tool_bar.h"

#include <QAction>
#include <QBoxLayout>
#include <QEvent>
#include <QFrame>
#include <QLabel>
#include <QMenu>
#include <QScreen>
#include <QToolButton>

#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr int kLargeIcon = 32;
constexpr int kSmallIcon = 16;
constexpr int kOptionIcon = 10;

template <typename Layout>
Layout* Tight(Layout* layout, int spacing) {
  layout->setContentsMargins({});
  layout->setSpacing(spacing);
  return layout;
}

// Breaks a long caption at the blank that is closest to its middle, so that the button does not
// become too wide.
QString InTwoLines(QString caption) {
  constexpr qsizetype kLongestLine = 10;
  const auto distance = [&](qsizetype i) { return std::abs(2 * i - caption.size()); };
  qsizetype cut = -1;
  for (qsizetype i = 0; i < caption.size(); ++i)
    if (caption[i] == u' ' && (cut < 0 || distance(i) < distance(cut))) cut = i;
  if (cut < 0 || caption.size() <= kLongestLine) return caption + u'\n';
  return caption.replace(cut, 1, u'\n');
}

// Ignores the mouse wheel over a field without the focus. Otherwise scrolling past it would change
// the selected object.
class TWheelGuard : public QObject {
 public:
  using QObject::QObject;

 private:
  bool eventFilter(QObject* field, QEvent* event) override {
    if (event->type() != QEvent::Wheel || static_cast<QWidget*>(field)->hasFocus()) return false;
    event->ignore();
    return true;
  }
};

QToolButton* PlainButton(Qt::ToolButtonStyle style, int iconSize) {
  auto* const button = new QToolButton;
  button->setAutoRaise(true);
  button->setFocusPolicy(Qt::NoFocus);
  button->setToolButtonStyle(style);
  button->setIconSize({iconSize, iconSize});
  if (style == Qt::ToolButtonTextUnderIcon)
    button->setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Expanding);
  return button;
}

}  // namespace

TzelToolBar::TzelToolBar(const char* title, QWidget* parent)
    : QWidget(parent),
      FContent(new QWidget),
      FItems(Tight(new QHBoxLayout, 2)),
      FTitleRow(Tight(new QHBoxLayout, 0)),
      FFoldedButton(PlainButton(Qt::ToolButtonTextUnderIcon, kLargeIcon)),
      FPopup(new QFrame(this, Qt::Popup)) {
  auto* const label = new QLabel;
  label->setAlignment(Qt::AlignCenter);
  label->setForegroundRole(QPalette::PlaceholderText);
  SetText(*label, title);
  FTitleRow->addWidget(label, 1);
  auto* const content = Tight(new QVBoxLayout(FContent), 1);
  content->addLayout(FItems, 1);
  content->addLayout(FTitleRow);
  content->setAlignment(FItems, Qt::AlignHCenter);

  KeepTranslated(*FFoldedButton, "text",
                 [this, title] { FFoldedButton->setText(InTwoLines(Tr(title)) + u"\u2009▾"_s); });
  connect(FFoldedButton, &QToolButton::clicked, this, &TzelToolBar::DropDown);
  FPopup->setFrameShape(QFrame::StyledPanel);
  FPopup->setAttribute(Qt::WA_NoMouseReplay);
  (new QHBoxLayout(FPopup))->setContentsMargins(4, 4, 4, 2);

  auto* const layout = Tight(new QHBoxLayout(this), 0);
  layout->addWidget(FContent);
  layout->addWidget(FFoldedButton);
  FFoldedButton->hide();
}

QToolButton* TzelToolBar::MakeButton(QAction& action, Qt::ToolButtonStyle style, int iconSize) {
  QToolButton* const button = PlainButton(style, iconSize);
  button->setParent(FContent);
  button->setDefaultAction(&action);
  const auto follow = [button, &action, style] {
    button->setVisible(action.isVisible());
    if (style == Qt::ToolButtonTextUnderIcon) button->setText(InTwoLines(action.iconText()));
  };
  follow();
  connect(&action, &QAction::changed, button, follow);
  connect(button, &QToolButton::triggered, FPopup, &QWidget::hide);
  // Hides the popup before the action is executed, because the action may open a dialog.
  connect(button, &QToolButton::released, FPopup, [this, button] {
    if (button->underMouse() && !button->defaultAction()->menu()) FPopup->hide();
  });
  if (FFoldedButton->icon().isNull()) FFoldedButton->setIcon(action.icon());
  return button;
}

QToolButton& TzelToolBar::AddLargeButton(QAction& action) {
  QToolButton* const button = MakeButton(action, Qt::ToolButtonTextUnderIcon, kLargeIcon);
  FItems->addWidget(button);
  return *button;
}

void TzelToolBar::AddColumn(std::initializer_list<QAction*> actions) {
  auto* const column = Tight(new QVBoxLayout, 0);
  FItems->addLayout(column);
  for (QAction* const action : actions)
    column->addWidget(MakeButton(*action, Qt::ToolButtonTextBesideIcon, kSmallIcon));
  column->addStretch();
}

void TzelToolBar::AddRows(std::initializer_list<std::initializer_list<TItem>> rows) {
  auto* const column = Tight(new QVBoxLayout, 2);
  FItems->addLayout(column);
  for (const auto& items : rows) {
    auto* const row = Tight(new QHBoxLayout, 2);
    column->addLayout(row);
    for (const TItem& item : items) {
      if (item.Widget) item.Widget->installEventFilter(new TWheelGuard(item.Widget));
      row->addWidget(item.Widget ? item.Widget
                                 : MakeButton(*item.Action, Qt::ToolButtonIconOnly, kSmallIcon));
    }
    if (!row->expandingDirections().testFlag(Qt::Horizontal)) row->addStretch();
  }
  column->addStretch();
}

void TzelToolBar::SetOptionAction(QAction& action) {
  if (action.icon().isNull()) action.setIcon(Icon("arrow-right"));
  QToolButton* const button = MakeButton(action, Qt::ToolButtonIconOnly, kOptionIcon);
  button->setFixedHeight(fontMetrics().height());
  FTitleRow->addWidget(button);
}

void TzelToolBar::SetFoldedIcon(const QIcon& icon) {
  FFoldedButton->setIcon(icon);
}

int TzelToolBar::Width(bool folded) const {
  return (folded ? FFoldedButton : FContent)->sizeHint().width();
}

void TzelToolBar::SetFolded(bool value) {
  if (std::exchange(FIsFolded, value) == value) return;
  FPopup->hide();
  (value ? FPopup : static_cast<QWidget*>(this))->layout()->addWidget(FContent);
  FContent->show();
  FFoldedButton->setVisible(value);
}

void TzelToolBar::DropDown() {
  FPopup->adjustSize();
  QPoint place = mapToGlobal(rect().bottomLeft());
  place.setX(std::min(place.x(), screen()->availableGeometry().right() - FPopup->width()));
  FPopup->move(place);
  FPopup->show();
}

}  // namespace orv
