#include "host/alerts/desktop_alert.h"

#include <QApplication>
#include <QDockWidget>
#include <QHBoxLayout>
#include <QLabel>
#include <QToolButton>

#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

bool IsLong(TAlertKind kind) {
  return kind == TAlertKind::LongWarning || kind == TAlertKind::LongError;
}

// The alerts have dark text on a light background in every style of the program.
QString StyleSheetOf(TAlertKind kind) {
  const auto [from, to] = kind == TAlertKind::Information ? std::pair(u"#f4fced"_s, u"#e4e7ec"_s)
                          : kind < TAlertKind::Error      ? std::pair(u"#ffae03"_s, u"#fff0c0"_s)
                                                          : std::pair(u"#e95703"_s, u"#fff0c0"_s);
  return u"QLabel { color: #1b1e20; } #picture { background: white; border-radius: 6px;"
         " padding: 4px; } orv--TDesktopAlert { border: 1px solid #8c9095;"
         " border-radius: 4px; background: qlineargradient(x2: 0, y2: 1, stop: 0 %1, stop: 1 %2); }"_s
             .arg(from, to);
}

}  // namespace

TDesktopAlert::TDesktopAlert(const TAlert& alert, QWidget& window)
    : QFrame(&window), FAlert(alert) {
  setAttribute(Qt::WA_DeleteOnClose);
  setAttribute(Qt::WA_NoMousePropagation);
  setStyleSheet(StyleSheetOf(alert.Kind));
  if (alert.OnClick) setCursor(Qt::PointingHandCursor);

  auto* const picture = new QLabel;
  picture->setObjectName(u"picture"_s);
  picture->setPixmap((alert.Picture.isNull() ? qApp->windowIcon() : alert.Picture).pixmap(32));
  auto* const text = new QLabel(alert.Text);
  text->setTextFormat(Qt::PlainText);
  text->setWordWrap(true);
  auto* const closeButton = new QToolButton;
  closeButton->setAutoRaise(true);
  closeButton->setFocusPolicy(Qt::NoFocus);
  closeButton->setIcon(Icon("window-close"));
  SetHint(*closeButton, N_("Close"), "");
  connect(closeButton, &QToolButton::clicked, this, &QWidget::close);

  auto* const layout = new QHBoxLayout(this);
  layout->setSpacing(10);
  layout->addWidget(picture, 0, Qt::AlignVCenter);
  layout->addWidget(text, 1);
  layout->addWidget(closeButton, 0, Qt::AlignTop);
  const QSize least = IsLong(alert.Kind) ? QSize(420, 120) : QSize(360, 64);
  ensurePolished();
  resize(least.expandedTo({0, heightForWidth(least.width())}));

  FTimer.setInterval(alert.Duration > 0ms ? alert.Duration : IsLong(alert.Kind) ? 10s : 4s);
  connect(&FTimer, &QTimer::timeout, this, &QWidget::close);
}

bool TDesktopAlert::event(QEvent* event) {
  if (event->type() == QEvent::Show || event->type() == QEvent::Leave) FTimer.start();
  if (event->type() == QEvent::Enter) FTimer.stop();
  if (event->type() == QEvent::MouseButtonRelease && FAlert.OnClick) FAlert.OnClick();
  return QFrame::event(event);
}

TAlertStack::TAlertStack(QWidget& window) : FWindow(window) {
  window.installEventFilter(this);
}

void TAlertStack::Show(const TAlert& alert) {
  auto* const shown = new TDesktopAlert(alert, FWindow);
  shown->hide();
  connect(shown, &QObject::destroyed, this, &TAlertStack::Arrange, Qt::QueuedConnection);
  // The alerts must stay on top when a dock window is raised.
  for (auto* const dock : FWindow.findChildren<QDockWidget*>(Qt::FindDirectChildrenOnly))
    dock->installEventFilter(this);
  Arrange();
}

bool TAlertStack::eventFilter(QObject*, QEvent* event) {
  if (event->type() == QEvent::Resize || event->type() == QEvent::ZOrderChange) Arrange();
  return false;
}

void TAlertStack::Arrange() {
  constexpr int kGap = 8;
  constexpr int kAboveStatusBars = 64;
  int bottom = FWindow.height() - kAboveStatusBars;
  bool isFirst = true;
  for (auto* const alert : FWindow.findChildren<TDesktopAlert*>(Qt::FindDirectChildrenOnly)) {
    const int top = bottom - alert->height();
    alert->move(FWindow.width() - alert->width() - 2 * kGap, top);
    alert->raise();
    if (std::exchange(isFirst, false) || top >= 0) alert->show();
    bottom = top - kGap;
  }
}

QString MinimizeFileName(const QString& fileName, const QFont& font, int width) {
  return QFontMetrics(font).elidedText(fileName, Qt::ElideMiddle, width);
}

}  // namespace orv
