// How data controls follow a dataset: a link each, attached to a data source that they share.
//
//   class TNameLink : public TDataLink {
//     void RecordChanged(TField*) override { FLabel->setText(...); }
//   };
#pragma once

#include <functional>

#include "base/observer_list.h"
#include "zelcore02_export.h"

namespace orv {

class TDataSet;
class TDataSource;
class TField;
enum class TDataSetState;

enum class TDataEvent {
  ActiveChanged,
  LayoutChanged,
  StateChanged,
  DataSetChanged,
  DataSetScrolled,
  RecordChanged,
};

// The events, in their order, that follow when the dataset was opened, closed or replaced.
inline constexpr TDataEvent kActivationEvents[] = {
    TDataEvent::LayoutChanged, TDataEvent::StateChanged, TDataEvent::ActiveChanged};

class ZELCORE02_EXPORT TDataLink {
 public:
  // Links of visual controls are notified after all others.
  explicit TDataLink(bool visualControl = false) : FVisualControl(visualControl) {}
  TDataLink(const TDataLink&) = delete;
  TDataLink& operator=(const TDataLink&) = delete;
  virtual ~TDataLink();

  TDataSource* DataSource() const { return FDataSource; }
  void SetDataSource(TDataSource* value);
  TDataSet* DataSet() const;
  // Returns whether there is an open dataset.
  bool Active() const;

 protected:
  // The dataset was opened, closed or replaced by another one.
  virtual void ActiveChanged() {}
  // The fields were created again or removed, so pointers to them are invalid. This is called even
  // while the dataset's controls are disabled.
  virtual void LayoutChanged() {}
  // Records were added, changed or deleted, or the filter was changed.
  virtual void DataSetChanged() { RecordChanged(nullptr); }
  // Another record has become the current one.
  virtual void DataSetScrolled() { DataSetChanged(); }
  // The field has a new value in the current record. Null means that any field may have changed.
  virtual void RecordChanged(TField*) {}

 private:
  friend class TDataSource;
  void DataEvent(TDataEvent event, TField* field);

  TDataSource* FDataSource = nullptr;
  const bool FVisualControl;
};

class ZELCORE02_EXPORT TDataSource {
 public:
  TDataSource() = default;
  TDataSource(const TDataSource&) = delete;
  TDataSource& operator=(const TDataSource&) = delete;
  ~TDataSource();

  TDataSet* DataSet() const { return FDataSet; }
  void SetDataSet(TDataSet* value);
  TDataSetState State() const;

  std::function<void(TDataSource&)> OnStateChange;

 private:
  friend class TDataLink;
  friend class TDataSet;
  void DataEvent(TDataEvent event, TField* field = nullptr);
  base::ObserverList<TDataLink>& LinksLike(const TDataLink& link) {
    return link.FVisualControl ? FVisualLinks : FLinks;
  }

  TDataSet* FDataSet = nullptr;
  base::ObserverList<TDataLink> FLinks;
  // Notified last, after the others have received the record.
  base::ObserverList<TDataLink> FVisualLinks;
};

}  // namespace orv
