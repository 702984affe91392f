#include "plugins/tools/data_source_wizard/boxes/configured_edit.h"

#include <QLineEdit>
#include <QMouseEvent>
#include <QToolButton>

#include "packages/framework/translation/texts.h"

namespace orv::dbwizard {
namespace {

// An edit field that shows an invitation while it is empty. Clicking the invitation has the same
// effect as clicking the button.
class TInvitingEdit : public TzelButtonEdit {
 public:
  explicit TInvitingEdit(TBrowse browse) : TzelButtonEdit(std::move(browse)) {
    Edit().installEventFilter(this);
  }

  bool eventFilter(QObject*, QEvent* event) override {
    if (event->type() == QEvent::MouseButtonRelease && Edit().text().isEmpty() &&
        static_cast<QMouseEvent*>(event)->button() == Qt::LeftButton)
      // Queued, because the edit would get this event only after the button's dialog has closed.
      QMetaObject::invokeMethod(findChild<QToolButton*>(), "click", Qt::QueuedConnection);
    return false;
  }
};

}  // namespace

TzelButtonEdit* ConfiguredEdit(QString& value, const char* invitation,
                               TzelButtonEdit::TBrowse browse) {
  auto* const control = new TInvitingEdit(std::move(browse));
  QLineEdit& edit = control->Edit();
  edit.setMaxLength(std::numeric_limits<int>::max());
  edit.setText(value);
  edit.setCursorPosition(0);
  SetText(edit, invitation, "placeholderText");

  QPalette colors = edit.palette();
  const bool isDark = colors.color(QPalette::Base).lightness() < 128;
  colors.setColor(QPalette::Text, isDark ? QColor(0x7F, 0xD9, 0x8B) : QColor(0, 0x70, 0x1A));
  colors.setColor(QPalette::PlaceholderText,
                  isDark ? QColor(0xFF, 0x80, 0x80) : QColor(0xC8, 0, 0));
  edit.setPalette(colors);

  QObject::connect(control, &TzelButtonEdit::Edited, [&value, &edit] {
    value = edit.text();
    // Shows the beginning of a text that was set by the dialog. While the user is typing,
    // isModified() is true.
    if (!edit.isModified()) edit.setCursorPosition(0);
  });
  return control;
}

}  // namespace orv::dbwizard
