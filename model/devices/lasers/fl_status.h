// The status that a fibre laser has reported. Most of it consists of bits in two words.
#pragma once

#include "model/devices/device/device_status.h"

namespace orv {

enum class TFLLaserConnectionState {
  flcsNotAvailable,
  flcsDisconnected,
  flcsSearching,
  flcsConnecting,
  flcsConnected,
  flcsDownloadinfo,
  flcsReady,
  flcsBusy,
};

class ZELOBJECTSDB_EXPORT TzelFLLaserDeviceStatus : public TzelDeviceStatus {
 public:
  explicit TzelFLLaserDeviceStatus(TzelCustomDevice* device = nullptr);

  bool GetOnline() const override;
  void SetOnline(bool value) override;
  // Returns 1 if the error bit of the status word is set, otherwise 0.
  int GetError() const override { return IsBitSet(kErrorBit); }
  void SetError(int) override {}

  TFLLaserConnectionState ConnectionState() const { return FValues.ConnectionState; }
  void SetConnectionState(TFLLaserConnectionState value) { FValues.ConnectionState = value; }
  int ActiveJob() const { return FValues.ActiveJob; }
  void SetActiveJob(int value) { FValues.ActiveJob = value; }
  int Jobs() const { return FValues.Jobs; }
  void SetJobs(int value) { FValues.Jobs = value; }
  int NbOfObjects() const { return FValues.NbOfObjects; }
  void SetNbOfObjects(int value) { FValues.NbOfObjects = value; }
  int ObjectIdx() const { return FValues.ObjectIdx; }
  void SetObjectIdx(int value) { FValues.ObjectIdx = value; }
  int LastError() const { return FValues.LastError; }
  void SetLastError(int value) { FValues.LastError = value; }
  QString Servername() const { return Locked(FValues.Servername); }
  void SetServername(const QString& value) { SetLocked(FValues.Servername, value); }
  // Lasers of this kind report neither their firmware nor their MAC address.
  QString Firmware() const { return {}; }
  QString MacAddress() const { return {}; }

  uint32_t StatusValue() const { return FRegValue; }
  // Stores the status word, and the present time as that of the last report.
  void SetRegValue(uint32_t value);
  bool IsBitSet(unsigned bit) const { return FRegValue & Mask(bit); }
  void ResetBit(unsigned bit) { FRegValue &= ~Mask(bit); }
  uint16_t ExtendedIOValue() const { return FExtIOValue; }
  void SetExtendIOValue(uint16_t value) { FExtIOValue = value; }
  bool IsBitSetExtIO(unsigned bit) const { return FExtIOValue & Mask(bit); }

  bool UserIn1() const { return IsBitSet(0); }
  bool UserIn2() const { return IsBitSet(1); }
  bool UserIn3() const { return IsBitSet(2); }
  bool UserIn4() const { return IsBitSet(3); }
  bool UserIn5() const { return IsBitSetExtIO(0); }
  bool UserIn6() const { return IsBitSetExtIO(1); }
  bool UserIn7() const { return IsBitSetExtIO(2); }
  bool UserIn8() const { return IsBitSetExtIO(3); }
  bool UserIn9() const { return IsBitSetExtIO(4); }
  bool UserIn10() const { return IsBitSetExtIO(5); }
  bool UserIn11() const { return IsBitSetExtIO(6); }
  bool UserIn12() const { return IsBitSetExtIO(7); }
  bool Interlock1() const { return IsBitSet(6); }
  bool Interlock2() const { return IsBitSet(7); }
  bool Interlock3() const { return IsBitSet(8); }
  bool Interlock4() const { return IsBitSet(9); }
  bool StartMark() const { return IsBitSet(kStartMarkBit); }
  void ResetStartMark() { ResetBit(kStartMarkBit); }
  bool JobSelect() const { return IsBitSet(5); }
  bool MarkInProgress() const { return !IsBitSet(14); }
  bool JobBusy() const { return IsBitSet(15); }
  bool Ready() const { return IsBitSet(17); }

  // Copies all but the extended I/O word and the time of the last report.
  void Assign(const TzelDeviceStatus& source) override;

 private:
  static constexpr unsigned kStartMarkBit = 4;
  static constexpr unsigned kErrorBit = 16;
  static constexpr uint32_t Mask(unsigned bit) { return bit < 32 ? uint32_t{1} << bit : 0; }

  struct TValues {
    TAtomicValue<TFLLaserConnectionState> ConnectionState;
    TAtomicValue<int> ActiveJob;
    TAtomicValue<int> Jobs;
    TAtomicValue<int> NbOfObjects;
    TAtomicValue<int> ObjectIdx;
    TAtomicValue<int> LastError;
    QString Servername;
  };

  TValues FValues;
  std::atomic<uint32_t> FRegValue = 0;
  std::atomic<uint16_t> FExtIOValue = 0;
};

}  // namespace orv
