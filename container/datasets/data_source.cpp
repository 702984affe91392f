#include "container/datasets/data_source.h"

#include "container/datasets/data_set.h"
#include "container/datasets/observers.h"

namespace orv {

TDataLink::~TDataLink() {
  if (FDataSource) std::erase(FDataSource->FLinks, this);
}

void TDataLink::SetDataSource(TDataSource* value) {
  if (value == FDataSource) return;
  if (FDataSource) std::erase(FDataSource->FLinks, this);
  FDataSource = value;
  if (value) {
    std::vector<TDataLink*>& links = value->FLinks;
    const auto firstVisual = std::ranges::find(links, true, &TDataLink::FVisualControl);
    links.insert(FVisualControl ? links.end() : firstVisual, this);
  }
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
  if (FDataSet) std::erase(FDataSet->FDataSources, this);
  FDataSet = nullptr;
  while (!FLinks.empty()) FLinks.back()->SetDataSource(nullptr);
}

void TDataSource::SetDataSet(TDataSet* value) {
  if (value == FDataSet) return;
  if (FDataSet) std::erase(FDataSet->FDataSources, this);
  FDataSet = value;
  if (value) value->FDataSources.push_back(this);
  for (const TDataEvent event :
       {TDataEvent::LayoutChanged, TDataEvent::StateChanged, TDataEvent::ActiveChanged})
    DataEvent(event);
}

TDataSetState TDataSource::State() const {
  return FDataSet ? FDataSet->State() : TDataSetState::Inactive;
}

void TDataSource::DataEvent(TDataEvent event, TField* field) {
  TellObservers(FLinks, [&](TDataLink& link) { link.DataEvent(event, field); });
  if (event == TDataEvent::StateChanged && OnStateChange) OnStateChange(*this);
}

}  // namespace orv
