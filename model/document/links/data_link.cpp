#include "model/document/links/data_link.h"

#include "container/datasets/field.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"
#include "model/base/errors.h"
#include "model/document/links/widget_list.h"
#include "model/document/parts/document.h"
#include "model/document/values/value_text.h"

namespace orv {

using enum TzelDataBehavior;

namespace {

bool IsDatabase(TzelDataBehavior kind) {
  return kind == zeldbOLEDatabase || kind == zeldbSQLDatabase;
}

QString FieldText(const TField& field, const IzelDocument* document) {
  return ValueText(GetFieldValue(field),
                   document ? document->LocaleFormatSettings() : UserFormat());
}

}  // namespace

void IzelLinkedClient::CheckForDependencies() {
  if (TzelDatalink* const link = GetDataLink()) link->CheckForDependencies();
}

TzelDatalink::TzelDatalink(TPartOwner owner, IzelLinkedClient& client)
    : TzelPersistent(owner), FClient(client) {
  FField.OnDataChange = [this] {
    if (GetField()) DoDataChange();
  };
  FField.OnActiveChange = [this] { DoActiveChange(); };
}

TzelDatalink::~TzelDatalink() {
  DropWidget();
}

const TPropertyTable& TzelDatalink::Published() const {
  static constexpr TPropertyTable kTable{"TzelDatalink", {}};
  return kTable;
}

TzelDatalink::TSourceRef TzelDatalink::LinkedSource() const {
  if (FWidget) return {zeldbVariable, Variable()->ID()};
  if (FDatasource) return {FDatasource->GetDataBehavior(), FDatasource->DatasourceID()};
  return {FClient.HasDataItems() ? zeldbBarcodeWizard : zeldbNone};
}

TzelDataBehavior TzelDatalink::GetDataBehavior() const {
  return LinkedSource().Kind;
}

QString TzelDatalink::GetText() const {
  if (!FWidget) return FText;
  const std::optional<QString>& plain = FWidget->FPlainText;
  return plain && FClient.TakesPlainNumbers() ? *plain : Variable()->GetText();
}

std::optional<QString> TzelDatalink::GetPlainText() const {
  return FWidget ? FWidget->FPlainText : std::nullopt;
}

QVariant TzelDatalink::GetValue() const {
  if (GetField()) return GetFieldValue(*GetField());
  return FWidget || FDatasource ? GetText() : QString();
}

int TzelDatalink::GetFieldIndex() const {
  return GetField() ? static_cast<int>(GetField()->Index()) : -1;
}

TZWDeShapeBase* TzelDatalink::Variable() const {
  return FWidget ? &FWidget->WidgetShape() : nullptr;
}

bool TzelDatalink::WouldFormCycle(const TZWDeShapeBase& source) const {
  // Compares identifiers, since a dialog's copy of a widget stands for its original.
  if (GetShape() && GetShape()->ID() == source.ID()) return true;
  const IzelLinkedWidget* const own = AsWidget(GetShape());
  return own && own->IsClient(source);
}

bool TzelDatalink::SetVariable(TZWDeShapeBase* shape) {
  IzelLinkedWidget* const widget = AsWidget(shape);
  if (!widget) {
    DropWidget();
    if (FWanted.Kind == zeldbVariable) FWanted = {};
    return true;
  }
  if (widget == FWidget) return true;
  if (WouldFormCycle(*shape)) return false;
  ClearLink();
  FWidget = widget;
  FWanted = LinkedSource();
  widget->Attach(*this);
  DoDataChange();
  return true;
}

void TzelDatalink::SetZelDatasource(IzelDatasource* value) {
  if (!value) {
    DropDatasource();
    if (IsDatabase(FWanted.Kind)) FWanted = {};
    return;
  }
  if (value == FDatasource) return;
  ClearLink();
  FDatasource = value;
  FWanted = LinkedSource();
  FField.SetDataSource(&value->GetDatasource());
}

void TzelDatalink::DropWidget() {
  if (FWidget) std::exchange(FWidget, nullptr)->Detach(this);
}

void TzelDatalink::DropDatasource() {
  FDatasource = nullptr;
  FField.SetDataSource(nullptr);
}

void TzelDatalink::ClearLink() {
  DropDatasource();
  DropWidget();
  FWanted = {};
}

void TzelDatalink::Assign(const TzelDatalink& source) {
  if (source.FWidget) {
    SetVariable(source.Variable());
  } else if (source.FDatasource && !source.GetFieldName().isEmpty()) {
    SetZelDatasource(source.FDatasource);
    SetFieldName(source.GetFieldName());
  } else {
    ClearLink();
  }
}

void TzelDatalink::CheckForDependencies() {
  IzelDocument* const document = Document();
  if (!document) return;
  if (FWidget || FDatasource) {
    // Undo may have restored an old text of the object, so it takes the source's text again.
    if (Owner().Shape && (FWidget || GetField())) DoDataChange();
    return;
  }
  if (FWanted.Kind == zeldbVariable) {
    TZWDeShapeBase* const widget = document->WidgetList().FindWidgetByID(FWanted.ID);
    if (widget && !SetVariable(widget)) {
      FWanted = {};
      if (GetShape()) GetShape()->DoLoadError(EzelRegisterClientSelf().Message());
    }
  } else if (IsDatabase(FWanted.Kind)) {
    if (IzelDatasource* const found = document->FindDatasourceByID(FWanted.ID))
      SetZelDatasource(found);
  }
}

void TzelDatalink::DoDataChange() {
  FText = GetField() ? FieldText(*GetField(), Document()) : GetText();
  const TNotifyLock lock(GetShape());
  FClient.OnLinkedSourceDataChange();
}

void TzelDatalink::DoActiveChange() {
  if (!FField.DataSource()) FDatasource = nullptr;
  // If the dataset was moved while opening, with its controls disabled, this is the only report of
  // it.
  if (FField.Active() && !InUpdate()) DoDataChange();
}

void TzelDatalink::LoadFromXML(pugi::xml_node node) {
  TzelPersistent::LoadFromXML(node);
  ClearLink();
  const pugi::xml_node lost = node.child("LostSource");
  const pugi::xml_node source = lost ? lost : node;
  FWanted = {xml::ReadOrdinal(source, "DLBehavior", zeldbNone, zeldbBarcodeWizard),
             static_cast<uint32_t>(xml::ReadInt64(source, "DLSID", 0))};
  SetFieldName(xml::ReadText(source, "FieldName"));
  CheckForDependencies();
}

void TzelDatalink::SaveToXML(pugi::xml_node node) const {
  const auto write = [this](pugi::xml_node element, TSourceRef source) {
    xml::Write(element, "DLBehavior", source.Kind);
    if (source.Kind == zeldbVariable || IsDatabase(source.Kind))
      xml::Write(element, "DLSID", source.ID);
    if (IsDatabase(source.Kind) && !GetFieldName().isEmpty())
      xml::Write(element, "FieldName", GetFieldName());
  };
  TzelPersistent::SaveToXML(node);
  write(node, LinkedSource());

  // If a source has been deleted, it is not written to files, but to undo records, because undo may
  // restore it.
  const bool isLost =
      !FWidget && !FDatasource && (FWanted.Kind == zeldbVariable || IsDatabase(FWanted.Kind));
  if (isLost && !(Document() && Document()->GetDBState().Contains(DBState::odbInSave)))
    write(node.append_child("LostSource"), FWanted);
}

}  // namespace orv
