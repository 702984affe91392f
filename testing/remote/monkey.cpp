// Where the monkey goes: into menus and dialogs and out again, and from label to label.
#include "testing/remote/monkey.h"

#include <QApplication>
#include <QDirIterator>
#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QThread>

#include "common/computer/system_folders.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/interfaces/host_interface.h"
#include "testing/remote/label_check.h"
#include "testing/remote/windows.h"

namespace orv::testing {
namespace {

constexpr int kGesturesBetweenSaves = 100;
constexpr int kMostTriesToLeave = 200;

QStringList FilesBelow(const QString& folder, const QStringList& patterns) {
  QStringList files;
  for (QDirIterator file(folder, patterns, QDir::Files, QDirIterator::Subdirectories);
       file.hasNext();)
    files += file.next();
  files.sort();
  return files;
}

QString NewFileName() {
  const QDir folder(TzelSystemFolders().GetZelUserDocPath());
  return folder.filePath(QString::number(folder.count()));
}

QString Describe(const QWidget& window) {
  const auto* const box = qobject_cast<const QMessageBox*>(&window);
  return box ? "message " + box->text().simplified()
             : window.metaObject()->className() + (' ' + window.windowTitle());
}

// The dialog's default button, or else all its buttons.
QList<QAbstractButton*> ButtonsToLeave(const QWidget& dialog, bool mayConfirm) {
  QList<QAbstractButton*> buttons;
  for (QWidget* const widget : UsableWidgets(dialog)) {
    auto* const button = qobject_cast<QPushButton*>(widget);
    if (!button) continue;
    if (mayConfirm && button->isDefault()) return {button};
    buttons += button;
  }
  return buttons;
}

}  // namespace

Gesture Monkey::Act(uint32_t seed, bool isLeaving) {
  if (FFault) std::rethrow_exception(std::exchange(FFault, nullptr));
  FRandom.seed(seed);
  const QWidgetList windows = UsableWindows();
  QWidget& window = windows.isEmpty() || Chance(70) ? *FrontWindow() : *OneOf(windows);
  Gesture gesture = ActIn(window, isLeaving);
  gesture.Description = '[' + Describe(window) + "] " + gesture.Description;
  return gesture;
}

Gesture Monkey::ActIn(QWidget& window, bool isLeaving) {
  std::erase_if(FVisits, [](const auto& visit) { return !visit.first || visit.first->isHidden(); });
  if (&window == QApplication::activePopupWidget()) return UseMenu(window);
  if (window.isModal()) return UseDialog(window, isLeaving);
  IZelHostAppInterface* const host = RunningHost();
  if (!host) return UseAnything(window);

  const bool isMain = &window == host->GetMainHandle();
  if (isLeaving || (!isMain && Chance(4))) {
    FInput.Close(window);
    return {"close"};
  }
  // As a user can, whose commands wait while the program is at work.
  const bool isAtRest = !FInput.IsNested() && QThread::currentThread()->loopLevel() == 1 &&
                        !QApplication::overrideCursor();
  if (isAtRest)
    if (const auto gesture = KeepLabelsComing(host->GetDocuments())) return *gesture;
  return UseAnything(window);
}

Gesture Monkey::UseMenu(QWidget& menu) {
  if (Chance(8)) return Press(Qt::Key_Escape);
  const std::vector<Caption> items = CaptionsOf(menu);
  if (items.empty() || Chance(20)) return UseAnything(menu);
  const Caption item = OneOf(items);
  const Spot spot(*item.Widget, item.BringIntoView());
  // A menu takes no click from a mouse that has not moved on it.
  FInput.MoveTo({*item.Widget, item.BringIntoView() + QPoint(9, 0)});
  FInput.Click(spot);
  return {"choose " + item.Text.simplified()};
}

Gesture Monkey::UseDialog(QWidget& dialog, bool isLeaving) {
  auto* const fileDialog = qobject_cast<QFileDialog*>(&dialog);
  if (FVisits.empty() || FVisits.back().first != &dialog) {
    const int controls = fileDialog ? 3 : static_cast<int>(UsableWidgets(dialog).size());
    FVisits.emplace_back(&dialog, FRandom.bounded(controls < 12 ? 4 : 80));
  }
  int& gesturesLeft = FVisits.back().second;
  if (isLeaving) gesturesLeft = std::min(gesturesLeft, 0);
  if (--gesturesLeft >= 0) return UseAnything(dialog);
  if (gesturesLeft < -kMostTriesToLeave) {
    gesturesLeft = 0;
    throw std::runtime_error("It does not close: " + Describe(dialog).toStdString());
  }
  return fileDialog && Chance(80) ? ChooseFile(*fileDialog) : Dismiss(dialog);
}

Gesture Monkey::Dismiss(QWidget& dialog) {
  const QList<QAbstractButton*> buttons = ButtonsToLeave(dialog, Chance(80));
  if (buttons.isEmpty() || Chance(10)) return Press(Qt::Key_Escape);
  if (Chance(5)) {
    FInput.Close(dialog);
    return {"close"};
  }
  const QAbstractButton& button = *OneOf(buttons);
  FInput.Click({button, button.rect().center()});
  return {"leave by " + button.text()};
}

Gesture Monkey::ChooseFile(QFileDialog& dialog) {
  QString name = NewFileName();
  if (dialog.fileMode() == QFileDialog::Directory) {
    name = QFileInfo(name).path();
  } else if (dialog.acceptMode() == QFileDialog::AcceptOpen) {
    // Mostly a file of the kind that is asked for.
    const QStringList patterns =
        dialog.selectedNameFilter().section('(', -1).remove(')').split(' ', Qt::SkipEmptyParts);
    const TzelSystemFolders folders;
    QStringList files;
    for (const QString& folder : {folders.GetCommonDocument(), folders.GetPersonal()})
      files += FilesBelow(folder, Chance(85) ? patterns : QStringList());
    if (!files.isEmpty()) name = OneOf(files);
  }
  FInput.Do([edit = QPointer(dialog.findChild<QLineEdit*>("fileNameEdit")), name] {
    if (!edit) return;
    edit->setFocus();
    edit->setText(name);
  });
  FInput.Press(Qt::Key_Return);
  return {"choose " + name};
}

std::optional<Gesture> Monkey::KeepLabelsComing(TzelDocuments& documents) {
  if (documents.ActiveDocument() && ++FSinceSaving > kGesturesBetweenSaves) {
    FSinceSaving = 0;
    FInput.Do([this, &documents] { SaveAndReopen(documents); });
    return Gesture{"save and reopen", 0};
  }
  const QStringList samples = documents.ActiveDocument() || Chance(70)
                                  ? QStringList()
                                  : FilesBelow(TzelSystemFolders().GetZelSamplePath(), {"*.zel"});
  if (samples.isEmpty()) return {};
  const QString sample = OneOf(samples);
  FInput.Do([&documents, sample] { documents.LoadDocument(sample); });
  return Gesture{"open " + sample, 0};
}

void Monkey::SaveAndReopen(TzelDocuments& documents) try {
  TzelDocument* const document = documents.ActiveDocument();
  if (!document) return;
  const QString fileName = NewFileName() + ".zel";
  if (!document->SaveAs(fileName)) throw std::runtime_error("A label cannot be saved.");
  CheckSavedFile(*document);
  // Some stay open, so that their steps of undo pile up; some stay closed, to make way for others.
  if (Chance(50) || !documents.CloseQuery(*document) || Chance(30)) return;
  if (!documents.LoadDocument(fileName))
    throw std::runtime_error(fileName.toStdString() + " cannot be reopened.");
} catch (const std::exception&) {
  FFault = std::current_exception();
}

}  // namespace orv::testing
