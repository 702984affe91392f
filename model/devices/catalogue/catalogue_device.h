// The base class of every device that tells what its model can do, from the devices catalogue.
//
// Each query runs once and its answer is kept. All const functions here may be called on any
// thread, and throw an Ezel when the catalogue cannot be read. For a model that the catalogue lacks
// they return 0, false and empty texts. Lengths are millimetres.
#pragma once

#include <array>
#include <mutex>

#include "model/base/model_item.h"
#include "model/devices/basics/device_types.h"
#include "model/devices/catalogue/catalogue_rows.h"
#include "model/devices/catalogue/model_statements.h"
#include "model/devices/catalogue/option_properties.h"

namespace orv {

class TPicture;

struct TAvailableOption {
  QString Name;
  int ID = 0;
};

class ZELOBJECTSDB_EXPORT TCatalogueDevice : public TzelBase {
 public:
  // The name of the catalogue's Qt Sql connection, usually kDevicesConnection.
  QString DevicesDBConnection() const;
  void SetDevicesDBConnection(const QString& value) { SetModel(value, ModelID()); }
  int ModelID() const;

  QString GetDeviceModel() const;
  QString GetDeviceFamily() const;  // the name of the model's generation
  double GetLabelWidthMin() const { return LabelLimit("WIDTH_MIN"); }
  double GetLabelWidthMax() const { return LabelLimit("WIDTH_MAX"); }
  double GetLabelHeightMin() const { return LabelLimit("HEIGHT_MIN"); }
  double GetLabelHeightMax() const { return LabelLimit("HEIGHT_MAX"); }
  double GetPrintWidth() const { return ModelValue("PRINT_WIDTH"); }
  // The resolution in dots per inch.
  virtual int GetResolutionX() const;
  virtual int GetResolutionY() const;

  TzelDevicePortTypes GetAllowedPorts() const;
  bool IsCharacteristicAvailable(TzelDeviceCharacteristic value) const;
  bool IsMemoryAvailable(TzelDeviceMemory value) const;
  QString GetDeviceMemoryName(TzelDeviceMemory value) const;

  std::vector<TAvailableOption> GetAvailableOptions() const;
  // Returns the option that a new device has by default, or -1.
  int GetDefaultEmbeddedOption() const;
  bool IsOptionAvailable(int optionID) const;
  bool IsOptionAvailable(TzelDeviceOptionFamily family) const;
  // Returns whether the model has an option of one of these families.
  bool IsOptionAvailable(TzelDeviceOptionsFamilies families) const;
  // Returns the family of the option, or kNoOptionFamily if the model has no such option.
  TzelDeviceOptionFamily GetDeviceOptionFamilyID(int optionID) const;
  QString GetDeviceOptionFamilyName(TzelDeviceOptionFamily family) const;
  QString GetDeviceOptionName(int optionID) const;

  // Returns the limits of the two cut offsets. They are those of the cutter, or if the model has
  // none, those of the perforator or of a laser's label marker.
  TOptionRange<double> CutterOffset1() const { return CutterRange("Offset1"); }
  TOptionRange<double> CutterOffset2() const { return CutterRange("Offset2"); }
  double CutterOffset1Default() const { return CutterOffset1().Default; }
  double CutterOffset1Min() const { return CutterOffset1().Min; }
  double CutterOffset1Max() const { return CutterOffset1().Max; }
  double CutterOffset1Step() const { return CutterOffset1().Step; }
  double CutterOffset2Default() const { return CutterOffset2().Default; }
  double CutterOffset2Min() const { return CutterOffset2().Min; }
  double CutterOffset2Max() const { return CutterOffset2().Max; }
  double CutterOffset2Step() const { return CutterOffset2().Step; }

  // Reads the picture from the catalogue each time. If there is none, returns false and does not
  // change `picture`.
  bool GetDevicePicture(TPicture& picture) const;
  bool GetDeviceOptionPicture(int optionID, TPicture& picture) const;
  bool GetDevicePortPicture(TzelDevicePortType portType, TPicture& picture) const;

 protected:
  // Clears the cache if the connection or the model has changed.
  void SetModel(const QString& connection, int modelID);

  // The shared pointer keeps the rows valid when another thread changes the model.
  std::shared_ptr<const TCatalogueRows> Rows(TzelOpenDatasetKind kind) const;
  // Returns a column of the model's row in the catalogue's table OPTIONS_TYPE1.
  double ModelValue(std::string_view column) const;
  bool ModelFlag(std::string_view column) const;

  // Returns the limits of a setting in an option family. They are 0 if the model has no such
  // option.
  template <typename T>
  TOptionRange<T> OptionRange(TzelDeviceOptionFamily family, std::string_view setting) const {
    const std::shared_ptr<const TOptionProperties> properties = PropertiesOf(family);
    return properties ? properties->Range<T>(setting) : TOptionRange<T>{};
  }

 private:
  double LabelLimit(std::string_view column) const;
  TOptionRange<double> CutterRange(std::string_view setting) const;
  std::shared_ptr<const TOptionProperties> PropertiesOf(TzelDeviceOptionFamily family) const;
  bool ReadPicture(const char* statement, const char* field, int key, TPicture& picture) const;

  // Guards the members below. It is recursive because PropertiesOf holds it while it calls Rows.
  mutable std::recursive_mutex FMutex;
  QString FDevicesDBConnection;
  int FModelID = 0;
  mutable std::array<std::shared_ptr<const TCatalogueRows>, kDatasetKindCount> FRows;
  mutable std::map<TzelDeviceOptionFamily, std::shared_ptr<const TOptionProperties>> FProperties;
};

}  // namespace orv
