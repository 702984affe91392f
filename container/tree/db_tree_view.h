// Shows a table whose records name their parents as a tree, in step with a dataset.
//
//   tree.SetDBTreeFields({.KeyFieldName = "Key", .ParentFieldName = "Parent",
//                         .ParentOfRootValue = "0", .ListFieldName = "Topic"});
//   tree.SetDataSource(&source);
//
// Selecting a node moves the dataset, moving the dataset selects the node. Dragging a node gives
// its record another parent, and renaming it writes to the record. Nodes are made when their
// parent is first expanded.
#pragma once

#include <QIcon>
#include <QTreeWidget>
#include <functional>
#include <memory>
#include <span>

#include "container/datasets/data_set.h"
#include "container/tree/db_tree_options.h"
#include "container/tree/node_list.h"

namespace orv {

class TDTDBTreeViewLink;

class ZELCORE02_EXPORT TDTDBTreeView : public QTreeWidget {
  Q_OBJECT

 public:
  explicit TDTDBTreeView(QWidget* parent = nullptr);
  ~TDTDBTreeView() override;

  TDataSource* DataSource() const;
  virtual void SetDataSource(TDataSource* value);

  const TDTDBTreeFields& DBTreeFields() const { return FDBTreeFields; }
  void SetDBTreeFields(const TDTDBTreeFields& value);
  // Sets the columns. Without any, each node shows its caption.
  void SetColumns(std::vector<TDTDBVirtualTreeColumn> value);
  const TDTDBTreeImages& DBTreeImages() const { return FDBTreeImages; }
  void SetDBTreeImages(const TDTDBTreeImages& value);
  void SetImages(const QList<QIcon>& value);
  // Whether children are found with a filter on the dataset's clone. Otherwise all keys are
  // compared, and an empty part of a key is equal to any other part.
  bool UseFilter() const { return FUseFilter; }
  void SetUseFilter(bool value) { FUseFilter = value; }

  // The record of the new node is the dataset's current one.
  std::function<void(TDTDBTreeView&, QTreeWidgetItem* node, TDataSet&)> OnDBTreeCreateNode;
  std::function<void(TDataSet&, bool& hasChildren)> OnGetHasChildren;
  // If one of these callbacks is set, it replaces the default behaviour of the tree.
  std::function<int(QTreeWidgetItem* node, bool selected)> OnGetImageIndex;
  std::function<void(QTreeWidgetItem* node, int column, const QString& text)> OnNewText;
  std::function<bool(const QDragMoveEvent&)> OnDragOver;

  void Clear();
  QString NodeCaption(QTreeWidgetItem* node) const;
  TDTNodeItem* GetListNode(QTreeWidgetItem* node) const;
  // Returns null if the node has not been created yet.
  QTreeWidgetItem* GetNodeByID(const QString& key) const { return FNodes.NodeByID(key); }
  void SelectNode(QTreeWidgetItem* node);
  void UpdateText();

  // The texts of these fields in the current record, joined with ";". Without `dataSet`, the
  // dataset of the data source is used.
  QString FieldToKey(const QString& fieldNames, const TDataSet* dataSet = nullptr) const;
  bool ValidFieldName(const QString& names) const;
  QString VarArrayToKey(const QVariant& values) const;
  QVariant KeyToVarArray(const QString& key) const;

  // Returns whether the current record has children.
  virtual bool RecordHasChildren();
  void GoTop();
  bool CanGoUp(const TDataSet* dataSet = nullptr) const;
  void GoUp();
  bool CanGoDown() { return RecordHasChildren(); }
  void GoDown();
  // Moves to the first child of the current record, or else to the next record in the tree.
  void Next();
  bool EndOfTree() const { return FEndOfTree; }

 protected:
  // Creates a second cursor for the data source's records in FCloneDataSet.
  virtual void CreateCloneDataSet() = 0;
  virtual void DestroyCloneDataSet();
  virtual void UpdateCloneDataSet();
  virtual void SetCloneDataSetFilter(const QString& value);
  QString GetFilterString(const QString& value) const;

  virtual void CreateRootNodes();
  virtual QTreeWidgetItem* CreateChild(QTreeWidgetItem* node);
  virtual bool ChildrenPresent(QTreeWidgetItem* node);
  // Makes the children of a node. Returns false when they exist already or the dataset is closed.
  virtual bool DoInitChildren(QTreeWidgetItem* node);

  virtual void DataLinkDataSetChanged();
  virtual void DataLinkDataSetScrolled();
  virtual void CheckRecordInserted();
  virtual void KeyChanged(const QString& key);

  virtual QString DoGetText(QTreeWidgetItem* node, int column) const;
  virtual void DoNewText(QTreeWidgetItem* node, int column, const QString& text);
  virtual int DoGetImageIndex(QTreeWidgetItem* node, bool selected) const;
  virtual void DoDragDrop(QTreeWidgetItem* target, DropIndicatorPosition position);

  void startDrag(Qt::DropActions supportedActions) override;
  void dragEnterEvent(QDragEnterEvent* event) override;
  void dragMoveEvent(QDragMoveEvent* event) override;
  void dropEvent(QDropEvent* event) override;

  std::unique_ptr<TDataSet> FCloneDataSet;

 private:
  friend class TDTDBTreeViewLink;
  class TNode;
  class TInternalOperation;

  TDataSet* DataSet() const;
  bool DataAvailable() const;
  bool Following() const;
  void ActiveChanged();
  void DataLinkRecordChanged(const TField& field);
  bool ManyRecordsChanged();
  void CheckRecordDeleted();
  void CheckRecordMoved();
  void NodeChanged(QTreeWidgetItem* node);

  QString SourceFilter() const;
  bool ValidParent(const QString& key) const;
  bool IsParentOfRecords(const QString& key);
  void CreateChildren(QTreeWidgetItem* parent, const QString& key);
  void TakeValues(TDTNodeItem& item, const TDataSet& dataSet) const;
  // The key and the parent of the current record in `dataSet`, by default the data source's
  // dataset.
  QString RecordKey(const TDataSet* dataSet = nullptr) const;
  QString RecordParent(const TDataSet* dataSet = nullptr) const;
  bool LocateKey(TDataSet& dataSet, const QString& key) const;

  // Returns the parent node. Nodes at the top level have an invisible one.
  QTreeWidgetItem* NodeAbove(const QTreeWidgetItem* node) const;
  QTreeWidgetItem* CurrentNode() const;
  QTreeWidgetItem* ParentNode(const QString& key) const;
  QTreeWidgetItem* FindNode(const QString& key);
  void ExpandNode(QTreeWidgetItem* node);
  void WriteRecord(QString key, const QString& fieldNames, const QVariant& values);
  // Executes an action of the user. An exception is displayed, because Qt's event loop cannot pass
  // it on.
  void ShowFailure(const std::function<void()>& action);

  bool ShowLevel(const QString& parentKey);
  bool CloneUp();
  void UpdateDataSet();

  std::unique_ptr<TDTDBTreeViewLink> FDataLink;
  QTreeWidgetItem* FDraggedNode = nullptr;
  TDTDBTreeFields FDBTreeFields;
  TDTDBTreeImages FDBTreeImages;
  std::vector<TDTDBVirtualTreeColumn> FColumns;
  QList<QIcon> FImages;
  int FIntOperationCounter = 0;
  bool FUseFilter = true;
  TDTNodeList FNodes;
  int FKnownCount = 0;
  QString FKnownFilter;
  bool FEndOfTree = false;
};

}  // namespace orv
