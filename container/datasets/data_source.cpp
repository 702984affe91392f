#include "container/datasets/data_source.h"

#include "container/datasets/data_set.h"

namespace orv {

TDataLink::~TDataLink() {
  if (FDataSource) FDataSource->LinksLike(*this).Remove(*this);
}

void TDataLink::SetDataSource(TDataSource* value) {
  if (value == FDataSource) return;
  if (FDataSource) FDataSource->LinksLike(*this).Remove(*this);
  FDataSource = value;
  if (value) value->LinksLike(*this).Add(*this);
  LayoutChanged();
  ActiveChanged();
}

TDataSet* TDataLink::DataSet() const {
  return FDataSource ? FDataSource->DataSet() : nullptr;
}

bool TDataLink::Active() const {
  return DataSet() && DataSet()->Active();
}

void TDataLink::DataEvent(TDataEvent event, TField* field) {
  switch (event) {
    case TDataEvent::ActiveChanged:
      return ActiveChanged();
    case TDataEvent::LayoutChanged:
      return LayoutChanged();
    case TDataEvent::DataSetChanged:
      return DataSetChanged();
    case TDataEvent::DataSetScrolled:
      return DataSetScrolled();
    case TDataEvent::RecordChanged:
      return RecordChanged(field);
    case TDataEvent::StateChanged:
      return;
  }
}

TDataSource::~TDataSource() {
  if (FDataSet) FDataSet->FDataSources.Remove(*this);
  FDataSet = nullptr;
  for (auto* const links : {&FLinks, &FVisualLinks})
    links->ForEach([](TDataLink& link) { link.SetDataSource(nullptr); });
}

void TDataSource::SetDataSet(TDataSet* value) {
  if (value == FDataSet) return;
  if (FDataSet) FDataSet->FDataSources.Remove(*this);
  FDataSet = value;
  if (value) value->FDataSources.Add(*this);
  for (const TDataEvent event : kActivationEvents) DataEvent(event);
}

TDataSetState TDataSource::State() const {
  return FDataSet ? FDataSet->State() : TDataSetState::Inactive;
}

void TDataSource::DataEvent(TDataEvent event, TField* field) {
  for (auto* const links : {&FLinks, &FVisualLinks})
    links->ForEach([&](TDataLink& link) { link.DataEvent(event, field); });
  if (event == TDataEvent::StateChanged && OnStateChange) OnStateChange(*this);
}

}  // namespace orv
