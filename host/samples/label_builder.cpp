#include "host/samples/label_builder.h"

#include <QFile>

#include "host/samples/attributes.h"
#include "host/samples/object_builder.h"
#include "host/start/samples_variable.h"
#include "model/devices/list/devices.h"
#include "model/document/datasources/connections.h"

namespace orv::samples {
namespace {

using namespace Qt::StringLiterals;

void SetUpPage(TzelObjectsDB& label, pugi::xml_node node) {
  constexpr double kGap = 3;
  TzelLayoutProperties& layout = label.LayoutProperties();
  layout.SetDescription(TextOf(node, "description"));
  layout.SetWidth(node.attribute("width").as_double());
  layout.SetHeight(node.attribute("height").as_double());
  layout.SetPageWidth(layout.Width());
  layout.SetPageHeight(layout.Height() + kGap);
  layout.SetGap(kGap);
  layout.SetRoundedCorners(node.attribute("corners").as_double());
  if (const int columns = node.attribute("columns").as_int(); columns > 1) {
    layout.LayoutGrid().SetColumns(columns);
    layout.LayoutGrid().SetColumnsGap(kGap);
  }
  if (node.attribute("inches").as_bool()) {
    layout.SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
    label.UserSettings().SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
  }
  label.CreateNewLayer();
  label.UpdateLayersSize();
}

void UseLaser(TzelObjectsDB& label, int model) {
  TzelDevices& devices = label.Devices();
  TzelCustomDevice* const laser = devices.New(TzelDeviceType::zeldtFLLaser, model);
  laser->SetDeviceName(laser->GetDeviceModel());
  devices.SetCurrentDevice(laser);
  label.GetActiveLayer()->SetKindOfLayer(TZWDeKindOfLayer::zwdekolLaser);
  label.LayoutProperties().SetShowLaserParameters(true);
}

TzelDatasource& AddRecords(TzelObjectsDB& label, const QString& table, pugi::xml_node node) {
  const QString name = QFileInfo(table).baseName();
  TzelDBConnection& connection = label.CreateDBConnectionObject();
  connection.SetConnectionName(name);
  connection.SetConnectionString(u"Provider=Microsoft.ACE.OLEDB.12.0;Data Source=\"%"_s +
                                 QString::fromLatin1(kSamplesVariable) +
                                 u"%/Data\";Extended Properties=\"text\""_s);
  TzelDatasource& records = connection.Datasources().Add();
  records.SetDatasourceName(name);
  records.SetSQLText(u"SELECT * FROM [%1]"_s.arg(table));
  connection.Connect(true);
  if (!connection.IsActive()) Refuse(node, table + u" cannot be read"_s);
  return records;
}

}  // namespace

void BuildLabel(TzelObjectsDB& label, const QString& textFile) {
  pugi::xml_document text;
  if (const auto result = text.load_file(QFile::encodeName(textFile).constData()); !result)
    throw std::runtime_error(result.description());
  const pugi::xml_node root = text.document_element();

  SetUpPage(label, root);
  if (root.attribute("laser")) UseLaser(label, root.attribute("laser").as_int());
  const QString table = TextOf(root, "records");
  const TObjectBuilder objects{label, table.isEmpty() ? nullptr : &AddRecords(label, table, root),
                               QFileInfo(textFile).dir()};
  for (const pugi::xml_node node : root.children()) objects.Add(node);
}

}  // namespace orv::samples
