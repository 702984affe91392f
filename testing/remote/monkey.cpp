// Moves the monkey through menus, dialogs and labels.
#include "testing/remote/monkey.h"

#include <sys/prctl.h>

#include <QAction>
#include <QApplication>
#include <QDirIterator>
#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QProcess>
#include <QPushButton>
#include <QThread>
#include <csignal>

#include "common/computer/system_folders.h"
#include "model/document/links/widget_list.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/counter.h"
#include "packages/framework/controls/typed_text.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/interfaces/host_interface.h"
#include "testing/remote/label_check.h"
#include "testing/remote/windows.h"

namespace orv::testing {
namespace {

constexpr int kGesturesBetweenSaves = 50;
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

// Starts the program a second time. The second process passes its arguments to this one, and ends.
void StartSecondInstance(const QStringList& arguments) {
  auto* const program = new QProcess(qApp);
  // Kills the second process when this one ends first, as it would otherwise continue as the main
  // program.
  program->setChildProcessModifier([] { prctl(PR_SET_PDEATHSIG, SIGKILL); });
  program->start(QCoreApplication::applicationFilePath(), arguments);
}

void TriggerAsLongAsItCan(const char* command) {
  constexpr int kMoreThanThereAreSteps = 1000;
  IZelHostAppInterface* const host = RunningHost();
  auto* const action = host ? host->GetMainHandle()->findChild<QAction*>(command) : nullptr;
  for (int i = 0; action && i < kMoreThanThereAreSteps; ++i) action->trigger();
}

// Returns whether no dialog is open and nothing is running, so that a user could choose a command.
bool IsAtRest() {
  return QThread::currentThread()->loopLevel() == 1 && !QApplication::overrideCursor();
}

// Returns the dialog's default button, or all its buttons when there is none.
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
  Gesture gesture = !isLeaving && RunningHost() && Chance(1) ? UseAnotherProgram(window)
                                                             : ActIn(window, isLeaving);
  gesture.Description = '[' + Describe(window) + "] " + gesture.Description;
  return gesture;
}

Gesture Monkey::ActIn(QWidget& window, bool isLeaving) {
  std::erase_if(FVisits, [](const auto& visit) { return !visit.first || visit.first->isHidden(); });
  if (&window == QApplication::activePopupWidget()) return UseMenu(window);
  if (window.isModal()) return UseDialog(window, isLeaving);
  IZelHostAppInterface* const host = RunningHost();
  const bool isMain = host && &window == host->GetMainHandle();
  if (isLeaving || (host && !isMain && Chance(4))) {
    FInput.Close(window);
    return {"close"};
  }
  if (!host) return UseAnything(window);
  if (!FInput.IsNested() && IsAtRest())
    if (const auto gesture = KeepLabelsComing(host->GetDocuments())) return *gesture;
  return UseAnything(window);
}

Gesture Monkey::UseMenu(QWidget& menu) {
  if (Chance(8)) return Press(Qt::Key_Escape);
  return Chance(20) ? UseAnything(menu) : ClickRarest(CaptionsOf(menu), menu);
}

Gesture Monkey::UseDialog(QWidget& dialog, bool isLeaving) {
  // The wait window closes by itself when the file or database has answered.
  constexpr int kPatienceMs = 50;
  if (dialog.objectName() == "frmWait") QThread::msleep(kPatienceMs);
  auto* const fileDialog = qobject_cast<QFileDialog*>(&dialog);
  if (FVisits.empty() || FVisits.back().first != &dialog) {
    const bool isShort = fileDialog || dialog.inherits("QMessageBox") ||
                         dialog.inherits("QColorDialog") || UsableWidgets(dialog).size() < 6;
    FVisits.emplace_back(&dialog, FRandom.bounded(isShort ? 4 : 60));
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
    // Mostly chooses a file of the type that the dialog expects.
    const QStringList patterns =
        dialog.selectedNameFilter().section('(', -1).remove(')').split(' ', Qt::SkipEmptyParts);
    const QString file = SomeFile(Chance(85) ? patterns : QStringList());
    if (!file.isEmpty()) name = file;
  }
  FInput.Do([edit = QPointer(dialog.findChild<QLineEdit*>("fileNameEdit")), name] {
    if (!edit) return;
    edit->setFocus();
    edit->setText(name);
  });
  FInput.Press(Qt::Key_Return);
  return {"choose " + name};
}

// Returns one of the user's files or samples, or an empty text.
QString Monkey::SomeFile(QStringList patterns) {
  constexpr const char* kKinds[] = {"*.zel", "*.lbl", "*.csv", "*"};
  if (patterns.isEmpty()) patterns = {OneOf(kKinds)};
  const TzelSystemFolders folders;
  const QStringList files = FilesBelow(folders.GetCommonDocument(), patterns) +
                            FilesBelow(folders.GetPersonal(), patterns);
  return files.isEmpty() ? QString() : OneOf(files);
}

// Runs the command unless a dialog is open. Another program may have opened one by passing a label
// to this one.
void Monkey::DoAtRest(const std::function<void()>& command) {
  FInput.Do([command] {
    if (IsAtRest()) command();
  });
}

std::optional<Gesture> Monkey::KeepLabelsComing(TzelDocuments& documents) {
  if (documents.ActiveDocument() && ++FSinceSaving > kGesturesBetweenSaves) {
    FSinceSaving = 0;
    UndoAndRedo(*documents.ActiveDocument());
    DoAtRest([this, &documents] { SaveAndReopen(documents); });
    return Gesture{"undo, redo, save and reopen", 0};
  }
  const QStringList samples = Chance(documents.ActiveDocument() ? 99 : 70)
                                  ? QStringList()
                                  : FilesBelow(TzelSystemFolders().GetZelSamplePath(), {"*.zel"});
  if (samples.isEmpty()) return {};
  const QString sample = OneOf(samples);
  DoAtRest([&documents, sample] { documents.LoadDocument(sample); });
  return Gesture{"open " + sample, 0};
}

// Simulates other programs that act while this one runs, even while a dialog is open.
Gesture Monkey::UseAnotherProgram(QWidget& window) {
  constexpr const char* kOptions[] = {"-open", "-new", "-print"};
  const QString file = SomeFile();
  if (file.isEmpty()) return PressAnyKey();
  const QString option = OneOf(kOptions);
  switch (FRandom.bounded(4)) {
    case 0:
      FInput.Do([option, file] { StartSecondInstance({option, file}); });
      return {"start with " + option + ' ' + file};
    case 1:
      FInput.Drop(ChooseSpot(window), file);
      return {"drop " + file};
    case 2:
      FInput.Do([file] { QFile::rename(file, file + '~'); });
      return {"move away " + file};
    default:
      FInput.Do([file] { QFile::resize(file, QFileInfo(file).size() / 2); });
      return {"cut off " + file};
  }
}

// Redoes all steps, undoes them all, and redoes them all again.
void Monkey::UndoAndRedo(TzelDocument& document) {
  const auto before = std::make_shared<QString>();
  const auto step = [this, label = QPointer(&document)](const std::function<void()>& run) {
    DoAtRest([=] {
      if (label && label->Documents()->ActiveDocument() == label) run();
    });
  };
  step([] {
    // Otherwise the first command would do this, after the layout was noted.
    TakeOverTypedText();
    TriggerAsLongAsItCan("actEditRedo");
  });
  step([=, &document] {
    *before = LayoutOf(document);
    TriggerAsLongAsItCan("actEditUndo");
  });
  step([] { TriggerAsLongAsItCan("actEditRedo"); });
  step([=, this, &document] {
    // Ignores counters and the answers to prompts. A print changes them, and undo does not restore
    // them.
    const TWidgetList& widgets = document.ObjectsDB().WidgetList();
    if (before->isEmpty() || widgets.HasCounter() || widgets.HasPrompt()) return;
    try {
      CheckSameLayout(*before, LayoutOf(document), "undo and redo");
    } catch (const std::exception&) {
      FFault = std::current_exception();
    }
  });
}

void Monkey::SaveAndReopen(TzelDocuments& documents) try {
  TzelDocument* const document = documents.ActiveDocument();
  if (!document) return;
  const QString fileName = NewFileName() + ".zel";
  if (!document->SaveAs(fileName)) throw std::runtime_error("A label cannot be saved.");
  CheckSavedFile(*document);
  // Some labels stay open and collect undo steps. Others are closed to save memory.
  if (Chance(50) || !documents.CloseQuery(*document) || Chance(30)) return;
  if (!documents.LoadDocument(fileName))
    throw std::runtime_error(fileName.toStdString() + " cannot be reopened.");
} catch (const std::exception&) {
  FFault = std::current_exception();
}

}  // namespace orv::testing
