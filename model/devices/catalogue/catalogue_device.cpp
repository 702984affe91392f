#include "model/devices/catalogue/catalogue_device.h"

#include "model/base/catalogue_query.h"
#include "model/devices/catalogue/catalogues.h"

namespace orv {

using enum TzelOpenDatasetKind;

QString TCatalogueDevice::DevicesDBConnection() const {
  const std::lock_guard lock(FMutex);
  return FDevicesDBConnection;
}

int TCatalogueDevice::ModelID() const {
  const std::lock_guard lock(FMutex);
  return FModelID;
}

void TCatalogueDevice::SetModel(const QString& connection, int modelID) {
  const std::lock_guard lock(FMutex);
  if (connection == FDevicesDBConnection && modelID == FModelID) return;
  FDevicesDBConnection = connection;
  FModelID = modelID;
  FRows = {};
  FProperties.clear();
}

std::shared_ptr<const TCatalogueRows> TCatalogueDevice::Rows(TzelOpenDatasetKind kind) const {
  const std::lock_guard lock(FMutex);
  auto& rows = FRows[static_cast<size_t>(kind)];
  if (!rows)
    rows = std::make_shared<TCatalogueRows>(FDevicesDBConnection, ModelStatement(kind), FModelID);
  return rows;
}

double TCatalogueDevice::ModelValue(std::string_view column) const {
  return Rows(zelodsOptionType1)->First().Real(column);
}

bool TCatalogueDevice::ModelFlag(std::string_view column) const {
  return Rows(zelodsOptionType1)->First().Flag(column);
}

double TCatalogueDevice::LabelLimit(std::string_view column) const {
  return Rows(zelodsLabelProperties)->First().Real(column);
}

QString TCatalogueDevice::GetDeviceModel() const {
  return Rows(zelodsModel)->First().Text("MODELNAME");
}

QString TCatalogueDevice::GetDeviceFamily() const {
  return Rows(zelodsGeneration)->First().Text("GEN_ENG");
}

int TCatalogueDevice::GetResolutionX() const {
  constexpr int kUsualResolution = 300;
  const int resolution = qRound(ModelValue("RES_X"));
  return resolution != 0 ? resolution : kUsualResolution;
}

int TCatalogueDevice::GetResolutionY() const {
  const int resolution = qRound(ModelValue("RES_Y"));
  return resolution != 0 ? resolution : GetResolutionX();
}

TzelDevicePortTypes TCatalogueDevice::GetAllowedPorts() const {
  constexpr int kLastPortType = 15;
  const auto rows = Rows(zelodsAllowedPorts);
  TzelDevicePortTypes types;
  for (const TCatalogueRows::TRow& row : rows->All()) {
    const int type = row.Integer("PORT_ID");
    if (type >= 0 && type <= kLastPortType) types.Include(static_cast<TzelDevicePortType>(type));
  }
  return types;
}

bool TCatalogueDevice::IsCharacteristicAvailable(TzelDeviceCharacteristic value) const {
  return bool(Rows(zelodsCharacteristic)->Locate("CHARACTERISTIC_ID", value));
}

bool TCatalogueDevice::IsMemoryAvailable(TzelDeviceMemory value) const {
  return bool(Rows(zelodsMemory)->Locate("MEMORY_ID", value));
}

QString TCatalogueDevice::GetDeviceMemoryName(TzelDeviceMemory value) const {
  return Rows(zelodsMemory)->Locate("MEMORY_ID", value).Text("MEMORY_NAME");
}

std::vector<TAvailableOption> TCatalogueDevice::GetAvailableOptions() const {
  const auto rows = Rows(zelodsDeviceOptions);
  std::vector<TAvailableOption> options;
  for (const TCatalogueRows::TRow& row : rows->All())
    options.push_back({row.Text("OPTION_NAME"), row.Integer("ID")});
  return options;
}

int TCatalogueDevice::GetDefaultEmbeddedOption() const {
  const auto rows = Rows(zelodsEmbeddedOption);
  return rows->First() ? rows->First().Integer("OPTION_ID") : -1;
}

bool TCatalogueDevice::IsOptionAvailable(int optionID) const {
  return bool(Rows(zelodsDeviceOptions)->Locate("ID", optionID));
}

bool TCatalogueDevice::IsOptionAvailable(TzelDeviceOptionFamily family) const {
  return bool(Rows(zelodsDeviceOptions)->Locate("OPTIONFAMILY_ID", family));
}

bool TCatalogueDevice::IsOptionAvailable(TzelDeviceOptionsFamilies families) const {
  for (const TzelDeviceOptionFamily family : families)
    if (IsOptionAvailable(family)) return true;
  return false;
}

TzelDeviceOptionFamily TCatalogueDevice::GetDeviceOptionFamilyID(int optionID) const {
  const auto rows = Rows(zelodsDeviceOptions);
  const TCatalogueRows::TRow row = rows->Locate("ID", optionID);
  return row ? row.Ordinal<TzelDeviceOptionFamily>("OPTIONFAMILY_ID") : kNoOptionFamily;
}

QString TCatalogueDevice::GetDeviceOptionFamilyName(TzelDeviceOptionFamily family) const {
  return Rows(zelodsDeviceOptions)->Locate("OPTIONFAMILY_ID", family).Text("FAMILY_NAME");
}

QString TCatalogueDevice::GetDeviceOptionName(int optionID) const {
  return Rows(zelodsDeviceOptions)->Locate("ID", optionID).Text("OPTION_NAME");
}

std::shared_ptr<const TOptionProperties> TCatalogueDevice::PropertiesOf(
    TzelDeviceOptionFamily family) const {
  const std::lock_guard lock(FMutex);
  if (const auto kept = FProperties.find(family); kept != FProperties.end()) return kept->second;
  const auto options = Rows(zelodsDeviceOptions);
  const TCatalogueRows::TRow option = options->Locate("OPTIONFAMILY_ID", family);
  if (!option) return FProperties[family] = nullptr;
  return FProperties[family] = std::make_shared<TOptionProperties>(FDevicesDBConnection,
                                                                   option.Integer("OPTION_FAMILY"));
}

TOptionRange<double> TCatalogueDevice::CutterRange(std::string_view setting) const {
  using enum TzelDeviceOptionFamily;
  for (const TzelDeviceOptionFamily family : {zeloCutter, zeloPerforator, zeloLaserPeripheral})
    if (const auto properties = PropertiesOf(family)) return properties->Range<double>(setting);
  return {};
}

bool TCatalogueDevice::ReadPicture(const char* statement, const char* field, int key,
                                   TPicture& picture) const {
  const TThreadConnection connection(DevicesDBConnection());
  return GetCataloguePicture(connection.Name(), QString::fromLatin1(statement),
                             QString::fromLatin1(field), key, picture);
}

bool TCatalogueDevice::GetDevicePicture(TPicture& picture) const {
  return ReadPicture("SELECT MODEL_IMAGE\r\nFROM MODEL\r\nWHERE (ID = :Model_ID)\r\n",
                     "MODEL_IMAGE", ModelID(), picture);
}

bool TCatalogueDevice::GetDeviceOptionPicture(int optionID, TPicture& picture) const {
  return IsOptionAvailable(optionID) &&
         ReadPicture("SELECT OPTION_IMAGE\r\nFROM OPTIONS\r\nWHERE (ID = :Option_ID)\r\n",
                     "OPTION_IMAGE", optionID, picture);
}

bool TCatalogueDevice::GetDevicePortPicture(TzelDevicePortType portType, TPicture& picture) const {
  return ReadPicture("SELECT PORT_IMAGE\r\nFROM PORT\r\nWHERE (PORT_ID = :Port_ID)\r\n",
                     "PORT_IMAGE", static_cast<int>(portType), picture);
}

}  // namespace orv
