// The part of every device that tells what its model can do, from the devices catalogue.
//
// Each question is put to the catalogue once and its answer kept. All that is const here may be
// called on any thread, and throws an Ezel when the catalogue cannot be read. A model that
// the catalogue lacks answers with 0, false and empty texts. Lengths are millimetres.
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
  // The name of a connection of Qt Sql, as a rule kDevicesConnection.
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
  // Dots per inch.
  virtual int GetResolutionX() const;
  virtual int GetResolutionY() const;

  TzelDevicePortTypes GetAllowedPorts() const;
  bool IsCharacteristicAvailable(TzelDeviceCharacteristic value) const;
  bool IsMemoryAvailable(TzelDeviceMemory value) const;
  QString GetDeviceMemoryName(TzelDeviceMemory value) const;

  std::vector<TAvailableOption> GetAvailableOptions() const;
  // The option that a new device comes with, or -1.
  int GetDefaultEmbeddedOption() const;
  bool IsOptionAvailable(int optionID) const;
  bool IsOptionAvailable(TzelDeviceOptionFamily family) const;
  // Whether the model has any of them.
  bool IsOptionAvailable(TzelDeviceOptionsFamilies families) const;
  // kNoOptionFamily when the model has no such option.
  TzelDeviceOptionFamily GetDeviceOptionFamilyID(int optionID) const;
  QString GetDeviceOptionFamilyName(TzelDeviceOptionFamily family) const;
  QString GetDeviceOptionName(int optionID) const;

  // Of the cutter; without one of the perforator, or else of a laser's label marker.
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

  // Read anew at each call. False, and the picture stays, when the catalogue has none.
  bool GetDevicePicture(TPicture& picture) const;
  bool GetDeviceOptionPicture(int optionID, TPicture& picture) const;
  bool GetDevicePortPicture(TzelDevicePortType portType, TPicture& picture) const;

 protected:
  // Forgets the answers when either differs.
  void SetModel(const QString& connection, int modelID);

  // The rows outlive a change of the model for whoever still holds them.
  std::shared_ptr<const TCatalogueRows> Rows(TzelOpenDatasetKind kind) const;
  // Columns of the model's row of OPTIONS_TYPE1.
  double ModelValue(std::string_view column) const;
  bool ModelFlag(std::string_view column) const;

  // All 0 when the model has no option of the family.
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

  // Guards all that follows, and is never held while anything outside this class runs.
  mutable std::recursive_mutex FMutex;
  QString FDevicesDBConnection;
  int FModelID = 0;
  mutable std::array<std::shared_ptr<const TCatalogueRows>, kDatasetKindCount> FRows;
  mutable std::map<TzelDeviceOptionFamily, std::shared_ptr<const TOptionProperties>> FProperties;
};

}  // namespace orv
