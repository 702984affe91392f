// Small windows that show the progress of a long operation and allow the user to cancel it.
#pragma once

#include <QElapsedTimer>
#include <QTimer>
#include <functional>

#include "packages/framework/forms/form.h"
#include "packages/framework/printing/progress.h"

class QLabel;
class QProgressBar;

namespace orv {

// The window is updated by a timer and opened at its first tick, so that it does not appear for
// short operations.
class TzelProgressForm : public TzelForm, public virtual IZelProgress {
  Q_OBJECT
  Q_INTERFACES(orv::IZelProgress)

 public:
  TzelProgressForm(QWidget* owner, std::function<void()> cancelEvent, int max);

  void SetMax(int value) override;
  void SetProgress(int current, int max) override;
  void ShowProgress() override;
  void HideProgress() override;
  QString GetStatus() const override;
  void SetStatus(const QString& text) override;
  QString GetCaption() const override { return windowTitle(); }
  // Sets the window's title. Without a text the window has no title bar.
  void SetCaption(const QString& text) override;
  bool GetCancelled() const override { return FCancelFlag; }

  // Called by Esc and by the close button in the title bar. Cancels the operation. The window
  // remains open until the operation has stopped.
  void reject() override;

 protected:
  virtual void UpdateProgress();

  QLabel* laQty;
  int FCurrent = 0;
  int FMax;

 private:
  QLabel* laStatus;
  QProgressBar* FBar;
  QTimer tmrProgress;
  QElapsedTimer FSinceEvents;
  std::function<void()> FCancelEvent;
  bool FCancelFlag = false;
};

class TfrmPrintProgress : public TzelProgressForm, public IZelPrintProgress {
  Q_OBJECT
  Q_INTERFACES(orv::IZelPrintProgress)

 public:
  TfrmPrintProgress(QWidget* owner, std::function<void()> cancelEvent, int max);

  void SetStatus(const QString& fileName) override;
  bool IsDriver() const override { return FIsDriver; }
  void SetIsDriver(bool value) override;

 protected:
  void UpdateProgress() override;

 private:
  bool FIsDriver = false;
};

// Makes a progress window for printing, which must be destroyed before its owner.
std::unique_ptr<IZelPrintProgress> CreatePrintProgress(QWidget* owner, int max,
                                                       std::function<void()> cancelEvent = {});

}  // namespace orv
