// The host's progress windows as drivers see them.
#pragma once

#include <QObject>
#include <QString>

namespace orv {

class IZelProgress {
 public:
  virtual ~IZelProgress() = default;

  virtual void SetMax(int value) = 0;
  // Updates the progress. In the meantime, the window is painted and the user can cancel.
  virtual void SetProgress(int current, int max) = 0;
  virtual void ShowProgress() = 0;
  virtual void HideProgress() = 0;
  virtual QString GetStatus() const = 0;
  virtual void SetStatus(const QString& text) = 0;
  virtual QString GetCaption() const = 0;
  virtual void SetCaption(const QString& text) = 0;
  virtual bool GetCancelled() const = 0;
};

class IZelPrintProgress : public virtual IZelProgress {
 public:
  // Returns whether the job is still being generated.
  virtual bool IsDriver() const = 0;
  virtual void SetIsDriver(bool value) = 0;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IZelProgress, "{DDC341A3-03A8-42E6-A2AA-01C2B979C973}")
Q_DECLARE_INTERFACE(orv::IZelPrintProgress, "{7E000AA0-440C-4D5B-84B7-A87A513D673F}")
