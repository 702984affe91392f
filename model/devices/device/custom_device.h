// The base of everything that a label is printed on: its name, its port and its options.
//
// A device list owns it, and the thread of the user interface changes it. Other threads may ask
// what its model can do, use its status, and read Enabled, Bidir, GetPaused and ComKernelTicket.
#pragma once

#include <QStringList>

#include "common/threads/critical_section.h"
#include "drawing/properties/published_property.h"
#include "model/devices/basics/atomic_value.h"
#include "model/devices/device/device_options.h"
#include "model/devices/ports/device_port.h"

namespace orv {

class TzelDeviceStatus;
using TzelDeviceClass = TStoredClass<TzelCustomDevice>;
using TzelOnDeviceChange = std::function<void(TzelCustomDevice&)>;

class ZELOBJECTSDB_EXPORT TzelCustomDevice : public TCatalogueDevice, public TPublisher {
 public:
  virtual const TzelDeviceClass& GetDeviceClass() const = 0;
  TzelDeviceType DeviceType() const { return FDeviceType; }
  // Sets the model of a new device, which gets the defaults and built-in option of the model.
  void SetModelID(int value);

  // The setters from here to SetDeviceIntStatus fire OnDeviceChanged when the value changes.
  const QString& DeviceName() const { return FBasics.DeviceName; }
  void SetDeviceName(const QString& value) { SetAndTell(FBasics.DeviceName, value); }
  const QString& GetDeviceDesc() const { return FBasics.Description; }
  void SetDeviceDesc(const QString& value) { SetAndTell(FBasics.Description, value); }
  bool Enabled() const { return FBasics.Enabled; }
  void SetDeviceEnabled(bool value) { SetAndTell(FBasics.Enabled, value); }
  // Whether jobs for the printer may contain comments.
  bool AllowComments() const { return FBasics.AllowComments; }
  void SetAllowComments(bool value) { SetAndTell(FBasics.AllowComments, value); }
  // Whether the printer's own configuration is stored with the device.
  bool SaveDeviceSettings() const { return FBasics.SaveDeviceSettings; }
  void SetSaveDeviceSettings(bool value) { SetAndTell(FBasics.SaveDeviceSettings, value); }
  bool ForceTransparentDrawing() const { return FBasics.ForceTransparentDrawing; }
  void SetForceTransparentDrawing(bool value) {
    SetAndTell(FBasics.ForceTransparentDrawing, value);
  }
  bool DisplayRefresh() const { return FBasics.DisplayRefresh; }
  void SetDisplayRefresh(bool value) { SetAndTell(FBasics.DisplayRefresh, value); }
  TzelDeviceIntStatus InternalStatus() const { return FBasics.InternalStatus; }
  void SetDeviceIntStatus(TzelDeviceIntStatus value) { SetAndTell(FBasics.InternalStatus, value); }
  bool IsBeingDeleted() const { return InternalStatus() == TzelDeviceIntStatus::zeldisDeleting; }
  // Returns whether answers of the device are read.
  bool Bidir() const { return FBidir; }
  void SetBidir(bool value);

  // The setters from here to SetPortParamsChanged fire no event.
  void SetInternalStatus(TzelDeviceIntStatus value) { FBasics.InternalStatus = value; }
  int ComKernelTicket() const { return FBasics.ComKernelTicket; }
  void SetComKernelTicket(int value) { FBasics.ComKernelTicket = value; }
  bool PortParamsChanged() const { return FBasics.PortParamsChanged; }
  void SetPortParamsChanged(bool value) { FBasics.PortParamsChanged = value; }
  TzelPrintDimension& LastPrintedMedia() { return FLastPrintedMedia; }
  const TzelPrintDimension& LastPrintedMedia() const { return FLastPrintedMedia; }

  // The sensor that finds the start of a label.
  TzelDeviceLabelSensor GetLabelSensor() const;
  // Sets the label sensor. If the model does not have this one, its default sensor is used.
  void SetLabelSensor(TzelDeviceLabelSensor value);
  virtual TzelDeviceLabelSensor GetDefaultLabelSensor() const;
  virtual bool IsLabelSensorAvailable(TzelDeviceLabelSensor) const { return false; }

  // Returns null for an installed printer, which is never online or in an error state.
  virtual TzelDeviceStatus* GetDeviceStatus() const = 0;
  virtual bool GetOnline() const;
  virtual bool GetInError() const { return false; }
  virtual bool GetPaused() const { return FPaused; }
  void SetPaused(bool value) { FPaused = value; }

  // Returns null while the device has no port.
  TzelCustomDevicePort* Port() const { return FPort.get(); }
  // Creates a port whether or not its type is registered. For a type that users cannot choose it
  // throws EzelException and leaves the device without a port.
  void CreateDevicePortType(TzelDevicePortType type);
  // Creates a port of a registered class. The device keeps its port when the class is not
  // registered.
  void CreateDevicePortType(const QString& className);

  TzelDeviceOptions& Options() { return FDeviceOptions; }
  const TzelDeviceOptions& Options() const { return FDeviceOptions; }

  // The printer's built-in fonts, sorted, each as "name=number".
  virtual QStringList GetInternalFontList() const { return {}; }
  QString HintValue() const;
  [[nodiscard]] TzelIntfCriticalSection::TLock EnterCriticalSection() const {
    return FCriticalSection.Enter();
  }

  // Copies the device without firing events or querying the catalogue. The same applies to loading
  // and saving.
  virtual void Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID);
  // Like Assign, but the device keeps its own port, Enabled, Bidir and status.
  void AssignSettings(const TzelCustomDevice& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

  void DoChanged() override;
  const TPropertyTable& Published() const override;

  // Called before Bidir or the port changes.
  TzelOnDeviceChange OnDeviceChanging;
  // Called after the name, a flag or the port has changed.
  TzelOnDeviceChange OnDeviceChanged;
  // Called at the end of a batch of changed settings, and when an option changes.
  TzelOnDeviceChange OnParamChanged;

 protected:
  explicit TzelCustomDevice(TzelDeviceType type) : FDeviceType(type) {}

  virtual void InitDefaultDBValues() {}
  virtual void DoBiDir(bool /*value*/) {}
  void AssignBidir(const TzelCustomDevice& source);
  void AssignPaused(const TzelCustomDevice& source) { FPaused = source.FPaused; }

  // Implements a setter that checks its value. It reports a change whenever `wish` differs from the
  // field, even if `accepted` does not, so that an editor that shows `wish` is corrected.
  template <typename T>
  void SetChecked(T& field, T wish, T accepted) {
    if (wish == field) return;
    const TItemUpdate update(*this);
    field = accepted;
    Changed();
  }

 private:
  // The fields that Assign copies as a whole.
  struct TBasics {
    QString DeviceName;
    QString Description;
    TAtomicValue<bool> Enabled = true;
    bool AllowComments = true;
    bool SaveDeviceSettings = false;
    bool ForceTransparentDrawing = false;
    bool DisplayRefresh = false;
    TzelDeviceIntStatus InternalStatus = TzelDeviceIntStatus::zeldisNew;
    TAtomicValue<int> ComKernelTicket = -1;
    TAtomicValue<bool> PortParamsChanged = false;
    // Holds zellsDefault until GetLabelSensor replaces it by the model's default sensor.
    mutable TAtomicValue<TzelDeviceLabelSensor> LabelSensor;
  };

  void SetAndTell(auto& field, const auto& value) {
    if (field == value) return;
    field = value;
    Fire(OnDeviceChanged);
  }
  void Fire(const TzelOnDeviceChange& event) {
    if (event) event(*this);
  }
  void CreatePort(const TzelDevicePortClass& portClass);

  TzelDeviceType FDeviceType;
  TBasics FBasics;
  TAtomicValue<bool> FBidir = true;
  TAtomicValue<bool> FPaused;
  TzelPrintDimension FLastPrintedMedia;
  std::unique_ptr<TzelCustomDevicePort> FPort;
  TzelDeviceOptions FDeviceOptions{this};
  mutable TzelIntfCriticalSection FCriticalSection;
};

}  // namespace orv
