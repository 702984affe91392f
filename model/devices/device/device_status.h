// The known status of the real printer or laser. The device object owns this object, which is never
// stored.
//
// Communication plug-ins write it on their own threads while the user interface reads it. Each
// accessor is thread-safe. To read several values that belong together, hold EnterCriticalSection.
#pragma once

#include <QDateTime>

#include "common/threads/critical_section.h"
#include "model/base/model_item.h"
#include "model/devices/basics/atomic_value.h"

namespace orv {

class TzelCustomDevice;

class ZELOBJECTSDB_EXPORT TzelDeviceStatus : public TzelBase {
 public:
  // Returns null if the status does not belong to a device.
  TzelCustomDevice* Device() const { return FDevice; }
  [[nodiscard]] TzelIntfCriticalSection::TLock EnterCriticalSection() const {
    return FCriticalSection.Enter();
  }

  virtual bool GetOnline() const = 0;
  virtual void SetOnline(bool value) = 0;
  virtual int GetError() const = 0;
  virtual void SetError(int value) = 0;
  // The device's state as a translated text for the user.
  virtual QString StatusString() const { return {}; }

  // The time of the last report; invalid before the first.
  QDateTime LastUpdate() const { return Locked(FLastUpdate); }
  void SetLastUpdate(const QDateTime& value) { SetLocked(FLastUpdate, value); }
  // Returns whether communication has failed. This is the case from the second successive failure,
  // and only for a device whose answers are read.
  bool GetCommunicationError() const;
  // Plug-ins call this after each exchange with the device, with true for a failure.
  void SetCommunicationError(bool value);

  virtual void Assign(const TzelDeviceStatus& /*source*/) {}

 protected:
  explicit TzelDeviceStatus(TzelCustomDevice* device) : FDevice(device) {}

  template <typename T>
  T Locked(const T& field) const {
    const auto lock = EnterCriticalSection();
    return field;
  }
  template <typename T>
  void SetLocked(T& field, const std::type_identity_t<T>& value) {
    const auto lock = EnterCriticalSection();
    field = value;
  }

 private:
  TzelCustomDevice* FDevice;
  mutable TzelIntfCriticalSection FCriticalSection;
  QDateTime FLastUpdate;
  std::atomic<int64_t> FCommunicationErrorCount = 0;
};

}  // namespace orv
