// The console's window: a tab for each origin, a coloured line for each message.
#pragma once

#include <QDateTime>

#include "packages/framework/forms/dock_form.h"
#include "packages/framework/interfaces/log.h"

class QTabWidget;

namespace orv {

class TLogTabSheet;

struct TLogRecord {
  QDateTime TimeStamp;
  TzelKindOfLogMessage Kind;
  QString PluginID;
  QString Message;
};

class TfrmTraceConsole : public TfrmDock {
 public:
  // `maxLines` is the limit of each tab.
  TfrmTraceConsole(int maxLines, QWidget* parent);

  void AddLogLines(const std::vector<TLogRecord>& records);

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void AddActions();
  TLogTabSheet* ActiveTab() const;
  TLogTabSheet& TabOf(const QString& origin);
  void SaveToFile(const TLogTabSheet& tab);

  int FMaxLines;
  QTabWidget* FPages;
  QAction* FAutoSwitch = nullptr;
};

}  // namespace orv
