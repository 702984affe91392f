#include "host/window/office_hints.h"

#include <QApplication>
#include <QHelpEvent>
#include <QToolTip>
#include <QWidget>

#include "common/hint_info.h"
#include "host/settings/host_settings.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QString HtmlOf(const TzelHintInfo& hint) {
  QString html = u"<p style='white-space: pre'><b>%1</b>"_s.arg(hint.Title.toHtmlEscaped());
  for (const QString& note : hint.Notes) html += u"<br>"_s + note.toHtmlEscaped();
  return html + u"</p>"_s;
}

}  // namespace

TzelRegisterForOfficeHint::TzelRegisterForOfficeHint(const THostSettings& settings)
    : FSettings(settings) {
  qApp->installEventFilter(this);
}

bool TzelRegisterForOfficeHint::FindClass(const QMetaObject& controlClass) const {
  return std::ranges::any_of(FClasses, [&](auto* known) { return controlClass.inherits(known); });
}

bool TzelRegisterForOfficeHint::eventFilter(QObject* watched, QEvent* event) {
  if (event->type() != QEvent::ToolTip || !watched->isWidgetType()) return false;
  auto* const control = static_cast<QWidget*>(watched);
  const int duration = static_cast<int>(FSettings.HintHidePause.count());
  control->setToolTipDuration(duration);
  auto* const provider = dynamic_cast<IzelOfficeHint*>(control);
  if (!provider || !FSettings.ShowShapeHint || !FindClass(*control->metaObject())) return false;

  const auto& help = static_cast<const QHelpEvent&>(*event);
  TzelHintInfo hint;
  provider->GetZelOfficeHint(help.pos(), hint);
  if (hint.Title.isEmpty()) return false;
  // It goes when the mouse leaves this place, where another may be due.
  const QRect place = QRect(help.pos(), help.pos()).adjusted(-4, -4, 4, 4);
  QToolTip::showText(help.globalPos(), HtmlOf(hint), control, place, duration);
  return true;
}

}  // namespace orv
