#include "model/document/settings/media.h"

#include "drawing/xml/xml_values.h"
#include "model/base/catalogue_query.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

constexpr char kLabelQuery[] =
    "SELECT LABEL_ID, MATERIAL, AR_REF, LABEL_NAME, WIDTH, HEIGHT, GAP, LINER_WIDTH, "
    "ROLL_DIAMETER, "
    "LABEL_NUMBER, HORIZONTAL_GAP, DOUBLE_SIDE\r\nFROM LABELS\r\nWHERE (ID = :Label_ID)\r\n";
constexpr char kRibbonQuery[] =
    "SELECT RIBBONS.AR_REF, RIBBONS.RIBBON_NAME, RIBBONS_COLOR.COLOR, "
    "RIBBONS_QUALITY.RIBBON_QUALITY_NAME, RIBBONS.WIDTH, RIBBONS.LENGTH1\r\n"
    "FROM RIBBONS INNER JOIN RIBBONS_COLOR ON RIBBONS.COLOR = RIBBONS_COLOR.ID INNER JOIN\r\n"
    "RIBBONS_QUALITY ON RIBBONS.QUALITY = RIBBONS_QUALITY.ID\r\n"
    "WHERE (RIBBONS.ID = :Ribbon_ID)\r\n";

}  // namespace

void TCatalogueItem::SetDevicesDBConnection(const QString& value) {
  if (std::exchange(FDevicesDBConnection, value) != value) FRow.reset();
}

void TCatalogueItem::SetRowID(int64_t value) {
  if (std::exchange(FRowID, value) != value) FRow.reset();
}

QVariant TCatalogueItem::Value(const char* column) const {
  if (FDevicesDBConnection.isEmpty() || FRowID == 0) return {};
  if (!FRow) FRow = ReadCatalogueRow(FDevicesDBConnection, QString::fromLatin1(FQuery), FRowID);
  return FRow->isEmpty() ? QVariant() : FRow->value(QString::fromLatin1(column));
}

void TCatalogueItem::AssignRow(const TCatalogueItem& source) {
  SetRowID(source.FRowID);
  SetDevicesDBConnection(source.FDevicesDBConnection);
}

TzelRibbon::TzelRibbon() : TCatalogueItem(kRibbonQuery) {}

TzelMedia::TzelMedia() : TCatalogueItem(kLabelQuery) {}

TzelMediaMaterial TzelMedia::GetLabelMaterial() const {
  const auto material = static_cast<TzelMediaMaterial>(Value("MATERIAL").toInt());
  return material >= TzelMediaMaterial::zelmmPaper && material <= TzelMediaMaterial::zelmmInkjet
             ? material
             : TzelMediaMaterial::zelmmPaper;
}

int TzelMedia::GetLabelNumber() const {
  const QVariant number = Value("LABEL_NUMBER");
  return number.isNull() ? 1 : number.toInt();
}

bool TzelMedia::GetPrePrintedPicture(TPicture& picture) const {
  return GetJPEGPicture(DevicesDBConnection(),
                        u"SELECT PRE_PRINTED\r\nFROM LABELS\r\nWHERE (ID = :Label_ID)\r\n"_s,
                        u"PRE_PRINTED"_s, LabelID(), picture);
}

TzelRibbon& TzelMedia::GetRibbon() {
  FRibbon.SetDevicesDBConnection(DevicesDBConnection());
  return FRibbon;
}

void TzelMedia::ReadVersion(const QString& databaseName) {
  const QSqlRecord row =
      ReadCatalogueRow(databaseName.isEmpty() ? DevicesDBConnection() : databaseName,
                       u"SELECT VERSION, DESCRIPTION\r\nFROM MEDIA_VERSION\r\n"_s);
  if (row.isEmpty()) return;
  FMediaVersion = row.value(0).toString();
  FMediaVersionDescription = row.value(1).toString();
}

QString TzelMedia::GetMediaVersion(const QString& databaseName) {
  if (FMediaVersion.isEmpty()) ReadVersion(databaseName);
  return FMediaVersion;
}

QString TzelMedia::GetMediaVersionDescription(const QString& databaseName) {
  if (FMediaVersionDescription.isEmpty()) ReadVersion(databaseName);
  return FMediaVersionDescription;
}

void TzelMedia::Assign(const TzelMedia& source) {
  AssignRow(source);
  FRibbon.Assign(source.FRibbon);
  FMediaVersion = source.FMediaVersion;
  FMediaVersionDescription = source.FMediaVersionDescription;
}

void TzelMedia::LoadFromXML(pugi::xml_node node) {
  TzelBase::LoadFromXML(node);
  SetLabelID(xml::ReadInt64(node, "LabelID", LabelID()));
}

void TzelMedia::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  xml::Write(node, "LabelID", LabelID());
}

}  // namespace orv
