// The windows that open above a window.
#include <QColorDialog>
#include <QDesktopServices>
#include <QDialogButtonBox>
#include <QFileDialog>
#include <QGuiApplication>
#include <QMessageBox>
#include <QPushButton>
#include <QShortcut>
#include <QTextBrowser>
#include <QVBoxLayout>

#include "driver/resources/qt/drawings.h"
#include "driver/resources/qt/qt_text.h"
#include "driver/resources/qt/qt_window.h"

namespace thermui {
namespace {

// Only its handler ends it; Esc and the title bar's button just ask.
class TemplateDialog : public QDialog {
 public:
  TemplateDialog(const templates::Template& source, WindowHandler& handler, QWidget* parent)
      : QDialog(parent), FWindow(source, handler, this, this) {
    setWindowTitle(Translated(source.Caption));
    auto* const layout = new QVBoxLayout(this);
    layout->addWidget(&FWindow.Widgets(), 1);
    if (source.DialogButtons != templates::Buttons::None)
      layout->addWidget(MakeButtons(source.DialogButtons));
    connect(new QShortcut(QKeySequence::HelpContents, this), &QShortcut::activated, this,
            [this] { FWindow.Send(kHelp); });
  }

  int Run() {
    if (!FWindow.Open()) return kCancel;
    resize(sizeHint().expandedTo({24 * fontMetrics().height(), 0}));
    return exec();
  }

  void reject() override { FWindow.Send(kCancel); }

 private:
  QWidget* MakeButtons(templates::Buttons buttons) {
    auto* const box = new QDialogButtonBox(this);
    const auto add = [&](int control, const char* text, QDialogButtonBox::ButtonRole role) {
      QPushButton* const button = box->addButton(Translated(text), role);
      connect(button, &QPushButton::clicked, this, [this] { FWindow.FinishTyping(); });
      FWindow.Widgets().AddButton(control, button);
    };
    const bool canAccept = buttons == templates::Buttons::OkCancel;
    if (canAccept) add(kOk, "OK", QDialogButtonBox::AcceptRole);
    add(kCancel, canAccept ? "Cancel" : "Close", QDialogButtonBox::RejectRole);
    add(kHelp, "Help", QDialogButtonBox::HelpRole);
    return box;
  }

  QtWindow FWindow;
};

void Prepare(QMessageBox& box, std::u16string_view text, std::u16string_view caption) {
  box.setTextFormat(Qt::PlainText);
  box.setText(ToQString(text).trimmed());
  box.setWindowTitle(ToQString(caption));
}

}  // namespace

void QtWindow::SetTitle(std::u16string_view title) {
  if (FDialog) FDialog->setWindowTitle(ToQString(title));
}

void QtWindow::End(int result) {
  if (FDialog) FDialog->done(result);
}

int QtWindow::RunDialog(int templateNumber, WindowHandler& handler) {
  const auto found = templates::Templates().find(templateNumber);
  if (found == templates::Templates().end()) return kNoTemplate;
  TemplateDialog dialog(found->second, handler, FForm->window());
  dialog.setObjectName(QStringLiteral("template%1").arg(templateNumber));
  return dialog.Run();
}

void QtWindow::ShowMessage(std::u16string_view text, std::u16string_view caption,
                           MessageIcon icon) {
  constexpr QMessageBox::Icon kIcons[] = {QMessageBox::NoIcon, QMessageBox::Information,
                                          QMessageBox::Warning, QMessageBox::Critical};
  QMessageBox box(FForm->window());
  Prepare(box, text, caption);
  box.setIcon(kIcons[static_cast<int>(icon)]);
  box.addButton(QMessageBox::Ok)->setText(Translated("OK"));
  box.exec();
}

bool QtWindow::AskYesNo(std::u16string_view text, std::u16string_view caption) {
  QMessageBox box(FForm->window());
  Prepare(box, text, caption);
  box.setIcon(QMessageBox::Question);
  box.addButton(QMessageBox::Yes)->setText(Translated("Yes"));
  box.addButton(QMessageBox::No)->setText(Translated("No"));
  return box.exec() == QMessageBox::Yes;
}

std::optional<std::u16string> QtWindow::ChooseFile(const FileChoice& choice) {
  QFileDialog dialog(FForm->window(), {}, ToQString(choice.Folder), ToQString(choice.Filter));
  dialog.setAcceptMode(choice.ForSaving ? QFileDialog::AcceptSave : QFileDialog::AcceptOpen);
  dialog.setFileMode(choice.ForSaving ? QFileDialog::AnyFile : QFileDialog::ExistingFile);
  dialog.setDefaultSuffix(ToQString(choice.Extension));
  if (dialog.exec() != QDialog::Accepted) return std::nullopt;
  return dialog.selectedFiles().value(0).toStdU16String();
}

std::optional<uint32_t> QtWindow::ChooseColor(uint32_t color) {
  const QColor chosen = QColorDialog::getColor(ToQColor(color), FForm->window());
  if (!chosen.isValid()) return std::nullopt;
  return chosen.red() | chosen.green() << 8 | chosen.blue() << 16;
}

void QtWindow::ShowHelp(const std::string& page) {
  if (!FHelp) {
    FHelp = new QTextBrowser(FForm);
    FHelp->setWindowFlag(Qt::Window);
    FHelp->setWindowTitle(Translated("Help"));
    FHelp->document()->setDocumentMargin(FHelp->fontMetrics().height());
    FHelp->resize(QSize(36, 30) * FHelp->fontMetrics().height());
    QObject::connect(new QShortcut(QKeySequence::Cancel, FHelp), &QShortcut::activated, FHelp,
                     &QWidget::close);
  }
  FHelp->setSource(QUrl::fromLocalFile(QFile::decodeName(page.c_str())));
  FHelp->show();
  FHelp->raise();
}

void QtWindow::OpenAddress(std::u16string_view address) {
  QDesktopServices::openUrl(QUrl(ToQString(address)));
}

void QtWindow::SetBusy(bool busy) {
  if (busy)
    QGuiApplication::setOverrideCursor(Qt::WaitCursor);
  else
    QGuiApplication::restoreOverrideCursor();
}

}  // namespace thermui
