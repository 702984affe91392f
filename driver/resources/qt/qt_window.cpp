#include "driver/resources/qt/qt_window.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QSlider>
#include <QTimer>
#include <QValidator>

#include "base/text.h"
#include "driver/resources/qt/drawings.h"
#include "driver/resources/qt/picture_view.h"
#include "driver/resources/qt/qt_text.h"

namespace thermui {
namespace {

// Refuses typing that makes a text too long. QLineEdit's own limit would also cut what code sets.
class LengthLimit : public QValidator {
 public:
  LengthLimit(int length, QLineEdit* edit)
      : QValidator(edit), FLength(length), FLast(edit->text()) {
    connect(edit, &QLineEdit::textChanged, this, [this](const QString& text) { FLast = text; });
  }

  State validate(QString& text, int&) const override {
    const bool typed = static_cast<QLineEdit*>(parent())->isModified();
    return typed && text.size() > std::max<qsizetype>(FLength, FLast.size()) ? Invalid : Acceptable;
  }

 private:
  int FLength;
  QString FLast;
};

}  // namespace

QtWindow::QtWindow(const templates::Template& source, WindowHandler& handler, QWidget* parent,
                   QDialog* dialog)
    : FHandler(handler),
      FDialog(dialog),
      FForm(new Form(source.Content, std::bind_front(&QtWindow::Send, this), parent)) {}

QtWindow::~QtWindow() {
  if (std::exchange(FIsOpen, false)) FHandler.Close();
  delete FForm;
}

bool QtWindow::Open() {
  return FIsOpen = FHandler.Open(*this);
}

void QtWindow::Send(int control, Notification notification) {
  if (!FIsOpen) return;
  try {
    FHandler.Command(control, notification);
  } catch (const std::exception& error) {
    ShowMessage(base::ToUtf16(error.what()), Translate("Error"), MessageIcon::Error);
  }
}

void QtWindow::FinishTyping() {
  const auto* const edit = qobject_cast<QLineEdit*>(FForm->focusWidget());
  if (edit && edit->isModified()) Send(edit->objectName().toInt(), Notification::FocusLost);
}

bool QtWindow::Has(int control) const {
  return FForm->Find(control) != nullptr;
}

bool QtWindow::IsEnabled(int control) const {
  return Has(control) && !FForm->Find(control)->testAttribute(Qt::WA_ForceDisabled);
}

void QtWindow::Enable(int control, bool enabled) {
  if (QWidget* const widget = FForm->Find(control)) widget->setEnabled(enabled);
}

void QtWindow::Show(int control, bool shown) {
  if (QWidget* const widget = FForm->Find(control)) widget->setVisible(shown);
}

void QtWindow::Focus(int control) {
  if (QWidget* const widget = FForm->Find(control)) widget->setFocus();
  if (auto* const edit = FForm->Find<QLineEdit>(control)) edit->selectAll();
}

std::u16string QtWindow::Text(int control) const {
  if (const auto* edit = FForm->Find<QLineEdit>(control)) return FromEditorText(edit->text());
  if (const auto* area = FForm->Find<QPlainTextEdit>(control))
    return FromEditorText(area->document()->toRawText());
  if (const auto* box = FForm->Find<QComboBox>(control)) return box->currentText().toStdU16String();
  return Has(control) ? FForm->Find(control)->property("text").toString().toStdU16String() : u"";
}

void QtWindow::SetText(int control, std::u16string_view text) {
  if (auto* const edit = FForm->Find<QLineEdit>(control)) {
    edit->setModified(false);
    edit->setText(ToEditorText(text, false));
  } else if (auto* const area = FForm->Find<QPlainTextEdit>(control)) {
    const QSignalBlocker quiet(area);
    area->setPlainText(ToEditorText(text, true));
  } else if (auto* const label = FForm->Find<QLabel>(control)) {
    label->setText(ToQString(text));
  } else if (auto* const button = FForm->Find<QAbstractButton>(control)) {
    button->setText(ToQString(text));
  }
}

void QtWindow::LimitText(int control, int length) {
  if (auto* const edit = FForm->Find<QLineEdit>(control)) {
    delete edit->validator();
    edit->setValidator(new LengthLimit(length, edit));
  } else if (auto* const area = FForm->Find<QPlainTextEdit>(control)) {
    QObject::connect(area, &QPlainTextEdit::textChanged, area, [=, this] {
      const QSignalBlocker quiet(area);
      QTextCursor cursor = area->textCursor();
      while (std::ssize(Text(control)) > length && !cursor.atStart()) cursor.deletePreviousChar();
    });
  }
}

int32_t QtWindow::Tag(int control) const {
  const auto found = FTags.find(control);
  return found == FTags.end() ? 0 : found->second;
}

void QtWindow::SetTag(int control, int32_t tag) {
  if (Has(control)) FTags[control] = tag;
}

bool QtWindow::IsChecked(int control) const {
  const auto* const button = FForm->Find<QAbstractButton>(control);
  return button && button->isChecked();
}

void QtWindow::SetChecked(int control, bool checked) {
  if (auto* const button = FForm->Find<QAbstractButton>(control)) button->setChecked(checked);
}

void QtWindow::SetRange(int control, int minimum, int maximum) {
  auto* const slider = FForm->Find<QSlider>(control);
  if (!slider) return;
  const QSignalBlocker quiet(slider);
  slider->setRange(minimum, maximum);
  slider->setPageStep(std::max((maximum - minimum) / 10, 1));
}

int QtWindow::RangeLength(int control) const {
  const auto* const slider = FForm->Find<QSlider>(control);
  return slider ? slider->maximum() - slider->minimum() : 0;
}

int QtWindow::Position(int control) const {
  const auto* const slider = FForm->Find<QSlider>(control);
  return slider ? slider->value() : 0;
}

void QtWindow::SetPosition(int control, int position) {
  auto* const slider = FForm->Find<QSlider>(control);
  const QSignalBlocker quiet(slider);
  if (slider) slider->setValue(position);
}

void QtWindow::SetPicture(int control, const Picture& picture) {
  if (auto* const view = FForm->Find<PictureView>(control)) view->SetPicture(picture);
}

void QtWindow::SetColor(int control, uint32_t color) {
  if (auto* const button = FForm->Find<QPushButton>(control)) {
    QPixmap swatch(button->iconSize());
    swatch.fill(ToQColor(color));
    button->setIcon(swatch);
  } else if (QWidget* const widget = FForm->Find(control)) {
    QPalette palette = widget->palette();
    for (const auto role : {QPalette::WindowText, QPalette::ButtonText})
      palette.setColor(role, ToQColor(color));
    widget->setPalette(palette);
  }
}

void QtWindow::SetFont(int control, const FontChoice& choice) {
  constexpr int64_t kTallest = 100;  // more would push the other controls out of the window
  QWidget* const widget = FForm->Find(control);
  if (!widget) return;
  QFont font(ToQString(choice.Face), -1, choice.IsBold ? QFont::Bold : QFont::Normal,
             choice.IsItalic);
  if (choice.IsFixedPitch) font.setStyleHint(QFont::Monospace);
  const int64_t height = std::max<int64_t>(std::abs(int64_t{choice.Height}), 1);
  font.setPixelSize(static_cast<int>(std::min(height, kTallest)));
  if (choice.AverageWidth > 0) {
    const double wanted =
        100.0 * choice.AverageWidth * font.pixelSize() / static_cast<double>(height);
    const double percent = wanted / std::max(QFontMetricsF(font).averageCharWidth(), 1.0);
    font.setStretch(static_cast<int>(std::clamp(percent, 25.0, 400.0)));
  }
  widget->setFont(font);
}

void QtWindow::CopyText(int control) {
  auto* const edit = FForm->Find<QLineEdit>(control);
  if (!edit) return;
  edit->selectAll();
  edit->copy();
}

void QtWindow::SendWhen(int command, std::function<bool()> isDue) {
  auto* const timer = new QTimer(FForm);
  QObject::connect(timer, &QTimer::timeout, FForm, [=, this] {
    if (!isDue()) return;
    timer->stop();
    timer->deleteLater();
    Send(command);
  });
  timer->start(std::chrono::milliseconds(100));
}

}  // namespace thermui
