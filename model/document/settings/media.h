// The label stock and its ribbon. A document only stores the identifiers. All other properties are
// read from the media catalogue when they are requested. This throws EzelException if it fails.
#pragma once

#include <QSqlRecord>
#include <QVariant>
#include <optional>

#include "model/base/model_item.h"

namespace orv {

class TPicture;

enum class TzelMediaMaterial { zelmmPaper, zelmmPolyester, zelmmInkjet };

// An item that represents a row of the catalogue. The row is only read once.
class ZELOBJECTSDB_EXPORT TCatalogueItem : public TzelBase {
 public:
  // The name of the catalogue's connection.
  const QString& DevicesDBConnection() const { return FDevicesDBConnection; }
  void SetDevicesDBConnection(const QString& value);

 protected:
  explicit TCatalogueItem(const char* query) : FQuery(query) {}

  int64_t RowID() const { return FRowID; }
  void SetRowID(int64_t value);
  // The value in a column of the row. Null without a connection, for the identifier 0 and for one
  // that the catalogue lacks.
  QVariant Value(const char* column) const;
  void AssignRow(const TCatalogueItem& source);

 private:
  const char* FQuery;
  QString FDevicesDBConnection;
  int64_t FRowID = 0;
  mutable std::optional<QSqlRecord> FRow;
};

class ZELOBJECTSDB_EXPORT TzelRibbon : public TCatalogueItem {
 public:
  TzelRibbon();

  // The identifier of the ribbon in the catalogue, 0 for none.
  int RibbonID() const { return static_cast<int>(RowID()); }
  void SetRibbonID(int value) { SetRowID(value); }

  QString RibbonColor() const { return Value("COLOR").toString(); }
  double RibbonLength() const { return Value("LENGTH1").toDouble(); }
  QString RibbonName() const { return Value("RIBBON_NAME").toString(); }
  QString RibbonRef() const { return Value("AR_REF").toString(); }
  QString RibbonQuality() const { return Value("RIBBON_QUALITY_NAME").toString(); }
  double RibbonWidth() const { return Value("WIDTH").toDouble(); }

  void Assign(const TzelRibbon& source) { AssignRow(source); }
};

class ZELOBJECTSDB_EXPORT TzelMedia : public TCatalogueItem {
 public:
  TzelMedia();

  // The identifier of the label stock in the catalogue, 0 for none.
  int64_t LabelID() const { return RowID(); }
  void SetLabelID(int64_t value) { SetRowID(value); }

  // Lengths are millimetres.
  bool GetLabelDoubleSide() const { return Value("DOUBLE_SIDE").toBool(); }
  double GetLabelGap() const { return Value("GAP").toDouble(); }
  double GetLabelHeight() const { return Value("HEIGHT").toDouble(); }
  double GetLabelHorizontalGap() const { return Value("HORIZONTAL_GAP").toDouble(); }
  TzelMediaMaterial GetLabelMaterial() const;
  QString GetLabelName() const { return Value("LABEL_NAME").toString(); }
  // Returns the number of labels in a row.
  int GetLabelNumber() const;
  QString GetLabelRef() const { return Value("AR_REF").toString(); }
  double GetLabelRollDiameter() const { return Value("ROLL_DIAMETER").toDouble(); }
  double GetLabelWidth() const { return Value("WIDTH").toDouble(); }
  double GetLinerWidth() const { return Value("LINER_WIDTH").toDouble(); }
  // Loads the picture of pre-printed labels. Returns false when the labels are not pre-printed.
  bool GetPrePrintedPicture(TPicture& picture) const;
  TzelRibbon& GetRibbon();

  // The version of the media catalogue on this connection or, without a name, on the stock's own.
  QString GetMediaVersion(const QString& databaseName = {});
  // The description of the version that GetMediaVersion returns.
  QString GetMediaVersionDescription(const QString& databaseName = {});

  void Assign(const TzelMedia& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

 private:
  void ReadVersion(const QString& databaseName);

  TzelRibbon FRibbon;
  QString FMediaVersion;
  QString FMediaVersionDescription;
};

}  // namespace orv
