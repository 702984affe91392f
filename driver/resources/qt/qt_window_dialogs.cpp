// QtWindow's functions that open dialogs and other windows.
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
#include "driver/resources/qt/widgets.h"

namespace thermui {
namespace {

// A dialog that only its handler closes. Esc and the title bar's close button just send kCancel.
class TemplateDialog : public QDialog {
 public:
  TemplateDialog(const templates::Template& source, WindowHandler& handler, QWidget* parent)
      : QDialog(parent), FWindow(source, handler, this, this) {
    setWindowTitle(Translated(source.Caption));
    auto* const layout = new QVBoxLayout(this);
    layout->addWidget(&FWindow.Widgets(), 1);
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
    const auto add = [&](int control, const char* text, QDialogButtonBox::StandardButton kind) {
      QPushButton* const button = AddStandardButton(*box, kind, text);
      connect(button, &QPushButton::clicked, this, [this] { FWindow.FinishTyping(); });
      FWindow.Widgets().AddButton(control, button);
      return button;
    };
    if (buttons == templates::Buttons::OkCancel) {
      add(kOk, "OK", QDialogButtonBox::Ok);
      add(kCancel, "Cancel", QDialogButtonBox::Cancel);
    } else {
      const int control = buttons == templates::Buttons::CloseThatStores ? kOk : kCancel;
      add(control, "Close", QDialogButtonBox::Close)->setDefault(true);
    }
    add(kHelp, "Help", QDialogButtonBox::Help);
    return box;
  }

  QtWindow FWindow;
};

QTextBrowser* MakeHelpWindow(QWidget* parent) {
  auto* const help = new QTextBrowser(parent);
  help->setWindowFlag(Qt::Window);
  help->setWindowTitle(Translated("Help"));
  help->document()->setDocumentMargin(help->fontMetrics().height());
  help->resize(QSize(36, 30) * help->fontMetrics().height());
  QObject::connect(new QShortcut(QKeySequence::Cancel, help), &QShortcut::activated, help,
                   &QWidget::close);
  return help;
}

void Prepare(QMessageBox& box, std::u16string_view text, std::u16string_view caption) {
  box.setTextFormat(Qt::PlainText);
  box.setText(ToQString(text).trimmed());
  box.setWindowTitle(ToQString(caption));
}

}  // namespace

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
  constexpr QMessageBox::Icon kIcons[] = {QMessageBox::Information, QMessageBox::Warning,
                                          QMessageBox::Critical};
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
  QFileDialog dialog(FForm->window(), {}, {}, ToQString(choice.Filter));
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

// The pages of a sheet share one help window.
void QtWindow::ShowHelp(const std::string& page) {
  auto* help = FForm->window()->findChild<QTextBrowser*>({}, Qt::FindDirectChildrenOnly);
  if (!help) help = MakeHelpWindow(FForm->window());
  help->setSource(QUrl::fromLocalFile(QFile::decodeName(page.c_str())));
  help->show();
  help->raise();
  help->activateWindow();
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
