// Provides the choices of a prompt from the records of a datasource, and moves that datasource to
// the record whose key the user has entered.
#pragma once

#include <optional>

#include "container/datasets/client_data_set.h"
#include "model/document/links/datasource.h"
#include "model/document/parts/persistent.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelLookupDatalink : public TzelPersistent, private TDataLink {
 public:
  using TzelPersistent::TzelPersistent;

  // The link is cleared when its datasource is removed.
  IzelDatasource* zelDatasource() const { return FDatasource; }
  void SetZelDatasource(IzelDatasource* value);
  // Returns zeldbOLEDatabase after a datasource was set or GetDataset was called, until ClearLink
  // is called, and otherwise zeldbNone.
  TzelDataBehavior GetDataBehavior() const;
  void ClearLink();

  const QString& KeyField() const { return FKeyField; }
  void SetKeyField(const QString& value);
  // The index of the key field, -1 when the datasource is closed or has no such field.
  int KeyFieldIndex() const;
  // The fields that the list of choices shows, with ";" between them.
  const QString& ListFields() const { return FListFields; }
  void SetListFields(const QString& value);
  bool Sorted() const { return FSorted; }
  void SetSorted(bool value);

  // A read-only copy of the records for the list of choices, with a cursor of its own.
  TDataSet& GetDataset();
  bool GetActive() const { return FCopy && FCopy->Active(); }
  // Opens the copy if the datasource is open and has the key field. It then follows each requery.
  void SetActive(bool value);

  // Returns the first record with this key, or with the key in other letter case.
  std::optional<TRecordId> Find(const QString& value) const;
  // Moves the datasource to that record. The datasource does not report that as a scroll.
  bool DoLocate(const QString& value);

  void CheckForDependencies();
  void Assign(const TzelLookupDatalink& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  void ActiveChanged() override;
  TField* FindKeyField() const;

  IzelDatasource* FDatasource = nullptr;
  // The identifier of a datasource that is still to be found.
  std::optional<uint32_t> FWantedID;
  std::optional<TClientDataSet> FCopy;
  QString FKeyField;
  QString FListFields;
  bool FSorted = false;
};

}  // namespace orv
