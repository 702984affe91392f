// Ties a client to its source, which is a widget or a field of a datasource. A link is stored as
// the identifier of its source. It keeps that when the source is deleted, so that it finds the
// source again when undo brings it back.
#pragma once

#include "model/document/links/datasource.h"
#include "model/document/links/field_link.h"
#include "model/document/links/linked_client.h"
#include "model/document/parts/persistent.h"

namespace orv {

class IzelLinkedWidget;

class ZELOBJECTSDB_EXPORT TzelDatalink : public TzelPersistent {
 public:
  // `owner` is the shape or the part that is also the client.
  TzelDatalink(TPartOwner owner, IzelLinkedClient& client);
  ~TzelDatalink() override;

  IzelLinkedClient& Client() const { return FClient; }
  TZWDeShapeBase* GetShapeOwner() const { return GetShape(); }
  TzelDataBehavior GetDataBehavior() const;

  // The text of the source. While the dataset of a linked field is closed, this is the last text.
  QString GetText() const;
  // The source's text with plain numbers. It is only set while a counter from which the text comes
  // is filled up for a printer. See TzelCounter::FillUp.
  std::optional<QString> GetPlainText() const;
  // The value of the source. While the dataset of a linked field is closed, this is the last text.
  QVariant GetValue() const;

  // The linked widget, null for none.
  TZWDeShapeBase* Variable() const;
  // Links to a widget. Null, or a shape that is no widget, removes the link to a widget. Returns
  // false and changes nothing when the widget is the client's own shape or depends on it.
  bool SetVariable(TZWDeShapeBase* shape);

  IzelDatasource* zelDatasource() const { return FDatasource; }
  void SetZelDatasource(IzelDatasource* value);
  const QString& GetFieldName() const { return FField.FieldName(); }
  void SetFieldName(const QString& value) { FField.SetFieldName(value); }
  TField* GetField() const { return FField.Field(); }
  // The index of the linked field in its dataset, -1 for none.
  int GetFieldIndex() const;

  void ClearLink();
  // Links to the source of the other link.
  void Assign(const TzelDatalink& source);
  // Searches the source in the client's document, and passes its text to the client.
  void CheckForDependencies();

  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  friend class IzelLinkedWidget;

  // The source to which the link refers, even if it does not exist at the moment.
  struct TSourceRef {
    TzelDataBehavior Kind = TzelDataBehavior::zeldbNone;
    uint32_t ID = 0;
  };

  TSourceRef LinkedSource() const;
  bool WouldFormCycle(const TZWDeShapeBase& source) const;
  void DropWidget();
  void DropDatasource();
  void DoDataChange();
  void DoActiveChange();

  IzelLinkedClient& FClient;
  TSourceRef FWanted;
  IzelLinkedWidget* FWidget = nullptr;
  IzelDatasource* FDatasource = nullptr;
  TzelFieldDataLink FField;
  QString FText;
};

}  // namespace orv
