// The small windows that show how far a long piece of work is, and let the user cancel it.
#pragma once

#include <QElapsedTimer>
#include <QTimer>
#include <functional>

#include "packages/framework/forms/form.h"
#include "packages/framework/printing/progress.h"

class QLabel;
class QProgressBar;

namespace orv {

// It follows the progress on a timer, and opens at its first tick, so that quick work does not make
// it flash up.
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

  // Called by Esc and by the title bar's close button: cancels the work. The window stays until the
  // work has stopped.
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
