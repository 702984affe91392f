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
  // The owner is the client itself, as the shape or the part that it is.
  TzelDatalink(TPartOwner owner, IzelLinkedClient& client);
  ~TzelDatalink() override;

  IzelLinkedClient& Client() const { return FClient; }
  TZWDeShapeBase* GetShapeOwner() const { return GetShape(); }
  TzelDataBehavior GetDataBehavior() const;

  // Without a field, as while its dataset is closed, these give the last text.
  QString GetText() const;
  QVariant GetValue() const;

  // Null unless a widget is linked.
  TZWDeShapeBase* Variable() const;
  // Null, or a shape that is no widget, unlinks the widget. False, and the link stays as it is,
  // when the widget is the client's own shape or depends on it.
  bool SetVariable(TZWDeShapeBase* shape);

  IzelDatasource* zelDatasource() const { return FDatasource; }
  void SetZelDatasource(IzelDatasource* value);
  const QString& GetFieldName() const { return FField.FieldName(); }
  void SetFieldName(const QString& value) { FField.SetFieldName(value); }
  TField* GetField() const { return FField.Field(); }
  // -1 without a field.
  int GetFieldIndex() const;

  void ClearLink();
  // Links to the same source.
  void Assign(const TzelDatalink& source);
  // Looks for the source in the client's document, and hands the client its text.
  void CheckForDependencies();

  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  friend class IzelLinkedWidget;

  // What the link is meant to follow, whether or not that exists now.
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
