#include "container/datasets/data_packet.h"

#include <algorithm>
#include <pugixml.hpp>
#include <sstream>

#include "base/text.h"
#include "container/datasets/error.h"

namespace orv {
namespace {

using namespace std::string_view_literals;

// The bits of "RowState" for replaced and deleted records, which remain in the change log.
constexpr int kFormerRecord = 1 | 2;

// Returns the type of a field. Integers have their own type; all other values remain text.
QMetaType TypeOf(std::string_view fieldType) {
  if (fieldType == "i1" || fieldType == "i2" || fieldType == "i4")
    return QMetaType::fromType<int>();
  if (fieldType == "i8") return QMetaType::fromType<qint64>();
  return QMetaType::fromType<QString>();
}

// Decodes fields of 8-bit characters. Each byte is written as a character reference and belongs to
// the system code page.
QString FromAnsiReferences(QString text) {
  for (QChar& c : text) {
    if (c.unicode() >= 0x80 && c.unicode() < 0xA0)
      c = base::DecodeBytes(std::string(1, c.toLatin1())).front();
  }
  return text;
}

void ParseXML(pugi::xml_document& document, const QByteArray& bytes) {
  constexpr unsigned kKeepLineEnds = pugi::parse_escapes;
  // Without a declared encoding, the remaining bytes belong to the system code page, too.
  const pugi::xml_encoding encoding = bytes.isValidUtf8()    ? pugi::encoding_utf8
                                      : bytes.contains('\0') ? pugi::encoding_auto
                                                             : pugi::encoding_latin1;
  if (!document.load_buffer(bytes.constData(), bytes.size(), kKeepLineEnds, encoding) ||
      !document.first_element_by_path("DATAPACKET/METADATA/FIELDS/FIELD"))
    throw EDataSetError("The file is no data packet");
}

TRecordValues ReadRow(pugi::xml_node row, const std::vector<TFieldDef>& fields,
                      const std::vector<TDataPacket::TStoredField>& stored) {
  TRecordValues values(fields.size());
  for (size_t i = 0; i < fields.size(); ++i) {
    const pugi::xml_attribute attribute = row.attribute(stored[i].AttributeName.c_str());
    if (!attribute) continue;
    const QString text = QString::fromUtf8(attribute.value());
    values[i] = stored[i].IsAnsi ? FromAnsiReferences(text) : text;
    if (!values[i].convert(fields[i].Type)) values[i].clear();
  }
  return values;
}

}  // namespace

std::shared_ptr<TDataPacket> TDataPacket::Parse(const QByteArray& bytes) {
  pugi::xml_document document;
  ParseXML(document, bytes);
  const pugi::xml_node root = document.child("DATAPACKET");
  std::vector<TFieldDef> fields;
  std::vector<TStoredField> stored;
  std::optional<size_t> autoInc;
  for (const pugi::xml_node field : root.child("METADATA").child("FIELDS").children("FIELD")) {
    const char* const name = field.attribute("attrname").value();
    const std::string_view type = field.attribute("fieldtype").value();
    if (field.attribute("SUBTYPE").value() == "Autoinc"sv) autoInc = fields.size();
    fields.push_back(
        {QString::fromUtf8(field.attribute("fieldname").as_string(name)), TypeOf(type)});
    stored.push_back({name, {}, type == "string" || type == "bin.hex"});
    for (const pugi::xml_attribute attribute : field.attributes())
      stored.back().Description.emplace_back(attribute.name(), attribute.value());
  }

  std::vector<TRecordValues> records;
  for (const pugi::xml_node row : root.child("ROWDATA").children("ROW")) {
    if (!(row.attribute("RowState").as_int() & kFormerRecord))
      records.push_back(ReadRow(row, fields, stored));
  }
  auto packet = std::make_shared<TDataPacket>(std::move(fields), std::move(stored));
  packet->FAutoIncField = autoInc;
  if (autoInc) {
    const auto key = [&](const TRecordValues& record) { return record[*autoInc].toInt(); };
    std::ranges::stable_sort(records, {}, key);
    const int next = root.child("METADATA").child("PARAMS").attribute("AUTOINCVALUE").as_int();
    packet->FNextAutoInc =
        std::max<qint64>({1, next, records.empty() ? 0 : qint64{key(records.back())} + 1});
  }
  for (TRecordValues& record : records) packet->Load(std::move(record));
  return packet;
}

void TDataPacket::StoreInsert(TRecordValues& values) {
  if (!FAutoIncField) return;
  if (FNextAutoInc > std::numeric_limits<int>::max()) throw EDataSetError("No key is left");
  values[*FAutoIncField] = static_cast<int>(FNextAutoInc++);
}

std::string TDataPacket::ToXML() const {
  pugi::xml_document document;
  pugi::xml_node declaration = document.append_child(pugi::node_declaration);
  declaration.append_attribute("version") = "1.0";
  declaration.append_attribute("encoding") = "UTF-8";
  declaration.append_attribute("standalone") = "yes";
  pugi::xml_node root = document.append_child("DATAPACKET");
  root.append_attribute("Version") = "2.0";
  pugi::xml_node metadata = root.append_child("METADATA");
  pugi::xml_node fields = metadata.append_child("FIELDS");
  for (const TStoredField& stored : FStored) {
    pugi::xml_node field = fields.append_child("FIELD");
    for (const auto& [name, value] : stored.Description)
      field.append_attribute(name.c_str()) = value.c_str();
  }
  pugi::xml_node parameters = metadata.append_child("PARAMS");
  if (FAutoIncField) parameters.append_attribute("AUTOINCVALUE") = FNextAutoInc;

  pugi::xml_node rows = root.append_child("ROWDATA");
  for (size_t i = 0; i < Count(); ++i) {
    const TRecordValues& values = *Find(IdAt(i));
    pugi::xml_node row = rows.append_child("ROW");
    for (size_t field = 0; field < values.size(); ++field) {
      if (values[field].isNull()) continue;
      row.append_attribute(FStored[field].AttributeName.c_str()) =
          values[field].toString().toUtf8().constData();
    }
  }
  std::ostringstream text;
  document.save(text, " ");
  return std::move(text).str();
}

}  // namespace orv
