#include "model/document/datasources/label_storage.h"

#include "model/base/stored_fields.h"
#include "model/document/parts/recorded.h"

namespace orv {

void TzelDBLabelStorage::SetTableName(const QString& value) {
  SetReported(*this, FTableName, value);
}

void TzelDBLabelStorage::SetNameField(const QString& value) {
  SetReported(*this, FNameField, value);
}

void TzelDBLabelStorage::SetLabelField(const QString& value) {
  SetReported(*this, FLabelField, value);
}

void TzelDBLabelStorage::SetSendPictures(bool value) {
  SetReported(*this, FSendPictures, value);
}

void TzelDBLabelStorage::SetSendFonts(bool value) {
  SetReported(*this, FSendFonts, value);
}

void TzelDBLabelStorage::Fields(auto& self, auto field) {
  field.Optional("TblName", self.FTableName);
  field.Optional("NameFld", self.FNameField);
  field.Optional("LabelFld", self.FLabelField);
  field.Optional("SendPictures", self.FSendPictures, true);
  field.Optional("SendFonts", self.FSendFonts, true);
}

void TzelDBLabelStorage::LoadFromXML(pugi::xml_node node) {
  Fields(*this, xml::TReader{node});
}

void TzelDBLabelStorage::SaveToXML(pugi::xml_node node) const {
  Fields(*this, xml::TWriter{node});
}

}  // namespace orv
