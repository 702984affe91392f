// Names the table of a database in which the printer programs of labels are stored.
#pragma once

#include "model/document/parts/persistent.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelDBLabelStorage : public TzelPersistent {
 public:
  using TzelPersistent::TzelPersistent;

  const QString& TableName() const { return FTableName; }
  void SetTableName(const QString& value);
  // The table's field for the name of a label.
  const QString& NameField() const { return FNameField; }
  void SetNameField(const QString& value);
  // The table's field for the printer program of a label.
  const QString& LabelField() const { return FLabelField; }
  void SetLabelField(const QString& value);

  // Whether the pictures of a label are stored with it.
  bool SendPictures() const { return FSendPictures; }
  void SetSendPictures(bool value);
  // Whether the fonts of a label are stored with it.
  bool SendFonts() const { return FSendFonts; }
  void SetSendFonts(bool value);

  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

 private:
  static void Fields(auto& self, auto field);

  QString FTableName;
  QString FNameField;
  QString FLabelField;
  bool FSendPictures = true;
  bool FSendFonts = true;
};

}  // namespace orv
