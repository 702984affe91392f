#include "plugins/tools/trace_console/console_window.h"

#include <QAction>
#include <QFileDialog>
#include <QKeyEvent>
#include <QLabel>
#include <QTabBar>
#include <QTabWidget>
#include <QVBoxLayout>
#include <set>

#include "base/safe_file.h"
#include "common/date_time/format_settings.h"
#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "common/ui/file_dialog.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/translation/texts.h"
#include "plugins/tools/trace_console/memo/memo.h"

namespace orv {

using namespace Qt::StringLiterals;

class TLogTabSheet : public QWidget {
 public:
  TLogTabSheet(const QString& origin, int maxLines) {
    setObjectName(origin);
    Memo.ReadOnly = Memo.ShowLineCountInGutter = true;
    Memo.SimpleBeginLine = false;
    Memo.GutterWidth = 40;
    Memo.Lines().SetMaxLines(maxLines);
    auto* const layout = new QVBoxLayout(this);
    layout->setContentsMargins({});
    layout->setSpacing(0);
    layout->addWidget(&Memo);
    layout->addWidget(&FStatus);
    FStatus.setMargin(3);
    KeepTranslated(FStatus, "text", [this] { ShowCount(); });
  }

  void ShowCount() {
    FStatus.setText(QString::asprintf(gettext("%d entries"), Memo.Lines().Count()));
  }

  TorvLineColorMemo Memo;
  bool ViewRefresh = false;  // whether the view scrolls to new lines

 private:
  QLabel FStatus;
};

namespace {

TLineAttr AttrOf(TzelKindOfLogMessage kind) {
  switch (kind) {
    case TzelKindOfLogMessage::Warning:
      return {.FC = QColor(128, 128, 0)};
    case TzelKindOfLogMessage::Error:
      return {.FC = Qt::red, .Bold = true};
    case TzelKindOfLogMessage::Debug:
      return {.FC = Qt::blue, .Italic = true};
    default:
      return {};
  }
}

// Formats times. The last text is cached, because many lines have the same time, and formatting is
// the slowest part of adding a line.
class TTimeStamps {
 public:
  const QString& TextOf(const QDateTime& time) {
    const qint64 second = time.toSecsSinceEpoch();
    if (std::exchange(FSecond, second) != second) FText = time.toLocalTime().toString(FFormat);
    return FText;
  }

 private:
  static QString UsersFormat() {
    TFormatSettings user = TFormatSettings::FromLocale();
    return user.ShortDateFormat.replace(u'/', user.DateSeparator) + u' ' +
           user.LongTimeFormat.replace(u':', user.TimeSeparator).replace(u"AMPM"_s, u"AP"_s);
  }

  const QString FFormat = UsersFormat();
  qint64 FSecond = 0;
  QString FText;
};

}  // namespace

TfrmTraceConsole::TfrmTraceConsole(int maxLines, QWidget* parent)
    : TfrmDock("frmTraceConsole", N_("Trace Console"), parent),
      FMaxLines(maxLines),
      FPages(new QTabWidget) {
  FPages->setDocumentMode(true);
  FPages->setMinimumHeight(120);
  FPages->tabBar()->installEventFilter(this);
  setWidget(FPages);
  resize(430, 210);
  AddActions();
}

void TfrmTraceConsole::AddActions() {
  const auto add = [this](const char* name, const char* caption, QKeySequence shortcut,
                          std::function<void(TLogTabSheet&)> run) {
    auto* const action = new QAction(FPages);
    action->setObjectName(QString::fromLatin1(name));
    SetText(*action, caption);
    action->setShortcut(shortcut);
    action->setShortcutContext(Qt::WidgetWithChildrenShortcut);
    action->setSeparator(!*caption);
    if (run)
      connect(action, &QAction::triggered, [=, this] {
        if (ActiveTab()) run(*ActiveTab());
      });
    FPages->addAction(action);
    return action;
  };
  FAutoSwitch = add("actAutoSwitch", N_("Auto Switch"), {}, {});
  QAction* const refresh =
      add("actRefresh", N_("Auto scroll"), {}, [](auto& tab) { tab.ViewRefresh ^= true; });
  add("", "", {}, {});
  add("actDelete", N_("Delete"), {}, [](auto& tab) { tab.Memo.Clear(), tab.ShowCount(); });
  add("actCopy", N_("Copy"), QKeySequence::Copy, [](auto& tab) { tab.Memo.ClipBoardCopy(); });
  add("actCut", N_("Cut"), QKeySequence::Cut, [](auto& tab) { tab.Memo.ClipBoardCut(); });
  add("actSelectAll", N_("Select All"), QKeySequence::SelectAll,
      [](auto& tab) { tab.Memo.SelectAll(); });
  add("", "", {}, {});
  add("actSaveToFile", N_("Save to file"), {}, [this](auto& tab) { SaveToFile(tab); });

  FAutoSwitch->setCheckable(true);
  refresh->setCheckable(true);
  refresh->setEnabled(false);
  connect(FPages, &QTabWidget::currentChanged, refresh, [=, this] {
    refresh->setEnabled(ActiveTab() != nullptr);
    refresh->setChecked(ActiveTab() && ActiveTab()->ViewRefresh);
  });
  FPages->setContextMenuPolicy(Qt::ActionsContextMenu);
}

// Handles the console's shortcuts as ordinary keys. The designer has the same shortcuts for the
// whole main window, and Qt triggers neither of two identical ones.
bool TfrmTraceConsole::eventFilter(QObject* watched, QEvent* event) {
  if (event->type() == QEvent::ShortcutOverride || event->type() == QEvent::KeyPress) {
    const QKeySequence key(static_cast<QKeyEvent*>(event)->keyCombination());
    for (QAction* const action : FPages->actions()) {
      if (action->shortcut() != key) continue;
      if (event->type() == QEvent::KeyPress) action->trigger();
      event->accept();
      return true;
    }
  }
  return TfrmDock::eventFilter(watched, event);
}

void TfrmTraceConsole::AddLogLines(const std::vector<TLogRecord>& records) {
  TTimeStamps stamps;
  std::set<TLogTabSheet*> changed;
  for (const TLogRecord& record : records) {
    TLogTabSheet& tab = TabOf(record.PluginID);
    if (changed.insert(&tab).second) tab.Memo.BeginUpdate();
    tab.Memo.Add(stamps.TextOf(record.TimeStamp) + u" : "_s + record.Message.trimmed(),
                 AttrOf(record.Kind));
  }
  for (TLogTabSheet* const tab : changed) {
    tab->Memo.EndUpdate();
    tab->ShowCount();
    if (ActiveTab()->ViewRefresh) tab->Memo.MakeRowVisible(tab->Memo.Lines().Count());
  }
  if (FAutoSwitch->isChecked() && !records.empty())
    FPages->setCurrentWidget(&TabOf(records.back().PluginID));
}

TLogTabSheet* TfrmTraceConsole::ActiveTab() const {
  return static_cast<TLogTabSheet*>(FPages->currentWidget());
}

TLogTabSheet& TfrmTraceConsole::TabOf(const QString& origin) {
  for (int index = 0; index < FPages->count(); ++index)
    if (FPages->widget(index)->objectName() == origin)
      return static_cast<TLogTabSheet&>(*FPages->widget(index));
  auto* const tab = new TLogTabSheet(origin, FMaxLines);
  tab->Memo.installEventFilter(this);
  FPages->addTab(tab, origin);
  return *tab;
}

void TfrmTraceConsole::SaveToFile(const TLogTabSheet& tab) try {
  QFileDialog dialog(this, Tr("Save to file"));
  dialog.setAcceptMode(QFileDialog::AcceptSave);
  PrepareFileDialog(dialog);
  if (dialog.exec() != QDialog::Accepted) return;
  base::WriteFileSafely(HostPath(dialog.selectedFiles().value(0)),
                        tab.Memo.Lines().Text().toStdString());
} catch (const std::system_error& error) {
  ShowError(this, QString::fromUtf8(error.what()));
}

}  // namespace orv
