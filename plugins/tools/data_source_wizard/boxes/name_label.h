// A text that is renamed in place: a double-click or F2 begins, Return or leaving ends, Esc
// cancels.
#pragma once

#include <QLabel>
#include <functional>

class QLineEdit;

namespace orv::dbwizard {

class TNameLabel : public QLabel {
 public:
  // The label edits `name`, which must outlive it. `caption` returns the shown text, if that
  // differs from the name.
  TNameLabel(QString& name, const char* hint, std::function<QString()> caption = {});

  void EndRenaming();

 protected:
  void mouseDoubleClickEvent(QMouseEvent*) override { BeginRenaming(); }
  void keyPressEvent(QKeyEvent* event) override;

 private:
  void BeginRenaming();
  void ShowName() { setText(FCaption ? FCaption() : FName); }

  QString& FName;
  std::function<QString()> FCaption;
  QLineEdit* FEdit;
};

}  // namespace orv::dbwizard
