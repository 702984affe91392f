// Records in the XML data-packet format: the fields, then one element for each record.
#pragma once

#include <string>

#include "container/datasets/record_table.h"

namespace orv {

// A table that stores the packet's description of its fields, so that it can be written back
// unchanged.
class TDataPacket : public TRecordTable {
 public:
  // Throws EDataSetError when the bytes are no data packet. A change log is applied and dropped,
  // and the records are in the order of their auto-increment field.
  static std::shared_ptr<TDataPacket> Parse(const QByteArray& bytes);
  // The packet as XML in UTF-8.
  std::string ToXML() const;

  struct TStoredField {
    std::string AttributeName;  // the name of the attribute in the records
    std::vector<std::pair<std::string, std::string>> Description;
    bool IsAnsi = false;
  };
  TDataPacket(std::vector<TFieldDef> fields, std::vector<TStoredField> stored)
      : TRecordTable(std::move(fields)), FStored(std::move(stored)) {}

 protected:
  void StoreInsert(TRecordValues& values) override;

 private:
  std::vector<TStoredField> FStored;
  std::optional<size_t> FAutoIncField;
  qint64 FNextAutoInc = 1;
};

}  // namespace orv
