#include "host/window/office_hints.h"

#include <QApplication>
#include <QHelpEvent>
#include <QRegularExpression>
#include <QToolTip>
#include <QWidget>

#include "common/hint_info.h"
#include "host/settings/host_settings.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Returns the hint as HTML. In its notes, "idx:0" and "idx:1" stand for the pictures of the two
// orientations.
QString HtmlOf(const TzelHintInfo& hint) {
  static const QRegularExpression kBreaksAtTheEnds(u"^(<BR>)+|(<BR>|<HR>)+$"_s);
  QString notes = hint.Notes.join(QString()).remove(kBreaksAtTheEnds);
  for (int index = 0; const auto& name : {u"portrait"_s, u"landscape"_s}) {
    notes.replace(u"<IMG src=\"idx:%1\">"_s.arg(index++),
                  u"<img src=':/editor/guides/orient_%1.svg' height=16> "_s.arg(name));
  }
  // A horizontal rule needs no line break in front of it.
  const QString lineBreak = notes.startsWith(u"<HR>") ? QString() : u"<br>"_s;
  return u"<qt><b>%1</b>%2%3</qt>"_s.arg(hint.Title.toHtmlEscaped(), lineBreak, notes);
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
  // The tool tip closes when the mouse leaves this rectangle, because another tool tip may appear
  // there.
  const QRect place = QRect(help.pos(), help.pos()).adjusted(-4, -4, 4, 4);
  QToolTip::showText(help.globalPos(), HtmlOf(hint), control, place, duration);
  return true;
}

}  // namespace orv
