#include "host/about/plugins_page.h"

#include <QAction>
#include <QDropEvent>
#include <QLabel>
#include <QPushButton>
#include <QSplitter>
#include <QTreeWidget>

#include "host/controls/layouts.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

// The icons in the order of TzelPluginConfigStatus.
constexpr const char* kStatusIcons[] = {"emblem-question", "emblem-success", "emblem-error",
                                        "emblem-added", "emblem-remove"};
constexpr const char* kStatusHints[] = {N_("Not found"), N_("Loaded"), N_("Could not be loaded"),
                                        N_("Will be loaded at the next start"),
                                        N_("Will no longer be loaded")};

int SelectedIndex(const QTreeWidget& list) {
  return list.indexOfTopLevelItem(list.selectedItems().value(0));
}

// Handles drops on a list instead of Qt, so that Qt moves no rows. The list owns this object.
class TDropTarget : public QObject {
 public:
  // Called with the list where the drag began, and the row under the mouse or -1.
  using TOnDrop = std::function<void(const QObject* source, int row)>;

  TDropTarget(QTreeWidget& list, QObjectList sources, TOnDrop onDrop)
      : QObject(&list), FList(list), FSources(std::move(sources)), FOnDrop(std::move(onDrop)) {
    list.setDragDropMode(QTreeWidget::DragDrop);
    list.viewport()->installEventFilter(this);
  }

  bool eventFilter(QObject*, QEvent* event) override {
    const QEvent::Type type = event->type();
    if (type != QEvent::DragEnter && type != QEvent::DragMove && type != QEvent::Drop) return false;
    auto* const drag = static_cast<QDropEvent*>(event);
    drag->setDropAction(Qt::CopyAction);
    drag->setAccepted(FSources.contains(drag->source()));
    if (type == QEvent::Drop && drag->isAccepted())
      FOnDrop(drag->source(), FList.indexAt(drag->position().toPoint()).row());
    return true;
  }

 private:
  QTreeWidget& FList;
  QObjectList FSources;
  TOnDrop FOnDrop;
};

QHBoxLayout& AddSide(QSplitter& splitter, const char* heading, QTreeWidget* list) {
  auto* const side = new QWidget;
  splitter.addWidget(side);
  auto* const row = new QHBoxLayout(side);
  row->setContentsMargins({});
  auto& column = AddLayout<QVBoxLayout>(*row, 1);
  column.addWidget(NewHeading(heading));
  column.addWidget(list);
  return *row;
}

}  // namespace

TPluginsPage::TPluginsPage(const TzelPfPluginManager& manager)
    : FInfos(manager),
      FLoaded(NewList({N_("Filename"), N_("Version"), N_("Description")})),
      FAvailable(NewList({N_("Filename")})),
      FAdd(NewButton("", "go-previous")),
      FRemove(NewButton("", "go-next")) {
  auto* const splitter = new QSplitter;
  (new QVBoxLayout(this))->addWidget(splitter);
  auto& buttons = AddLayout<QVBoxLayout>(AddSide(*splitter, N_("Loaded plugins"), FLoaded));
  buttons.addStretch();
  buttons.addWidget(FAdd);
  buttons.addWidget(FRemove);
  buttons.addStretch();
  AddSide(*splitter, N_("Available plugins"), FAvailable);
  splitter->setChildrenCollapsible(false);
  splitter->setSizes({3000, 1000});
  AddCommands();
  KeepTranslated(*this, "rows", [this] { ShowLists(); });
}

void TPluginsPage::AddCommands() {
  FLoaded->setObjectName("lvLoadedPlugins");
  FAvailable->setObjectName("lvAvailablePlugins");
  FAdd->setObjectName("bAdd");
  FRemove->setObjectName("bRemove");
  SetHint(*FAdd, "", N_("Load this plugin"));
  SetHint(*FRemove, "", N_("Do not load this plugin"));
  connect(FAdd, &QPushButton::clicked, this, &TPluginsPage::AddSelected);
  connect(FRemove, &QPushButton::clicked, this, &TPluginsPage::RemoveSelected);
  connect(FAvailable, &QTreeWidget::doubleClicked, this, &TPluginsPage::AddSelected);
  connect(FLoaded, &QTreeWidget::doubleClicked, this, &TPluginsPage::RemoveSelected);

  FSooner = MakeAction(*this, {"actLoadSooner", N_("Load sooner"), "", "go-up", "",
                               [this] { MoveSelected(SelectedIndex(*FLoaded) - 1); }});
  FLater = MakeAction(*this, {"actLoadLater", N_("Load later"), "", "go-down", "",
                              [this] { MoveSelected(SelectedIndex(*FLoaded) + 1); }});
  FLoaded->addActions({FSooner, FLater});
  FLoaded->setContextMenuPolicy(Qt::ActionsContextMenu);

  new TDropTarget(*FLoaded, {FLoaded, FAvailable}, [this](const QObject* source, int row) {
    if (source == FAvailable)
      AddSelected();
    else
      MoveSelected(row < 0 ? FInfos.Count() - 1 : row);
  });
  new TDropTarget(*FAvailable, {FLoaded}, [this](const QObject*, int) { RemoveSelected(); });
  for (const QTreeWidget* const list : {FLoaded, FAvailable})
    connect(list, &QTreeWidget::itemSelectionChanged, this, &TPluginsPage::UpdateCommands);
}

void TPluginsPage::AddSelected() {
  const QTreeWidgetItem* const row = FAvailable->selectedItems().value(0);
  if (!row) return;
  FInfos.Add(row->text(0));
  ShowEdited(FInfos.FindByPackageName(row->text(0)));
}

void TPluginsPage::RemoveSelected() {
  const int row = SelectedIndex(*FLoaded);
  if (row < 0) return;
  FInfos.MarkForRemoval(row);
  ShowEdited(row);
}

void TPluginsPage::MoveSelected(int place) {
  const int row = SelectedIndex(*FLoaded);
  if (row < 0) return;
  FInfos.Move(row, place);
  ShowEdited(place);
}

void TPluginsPage::ShowEdited(int row) {
  FIsEdited = true;
  ShowLists();
  FLoaded->setCurrentItem(FLoaded->topLevelItem(row));
}

void TPluginsPage::ShowLists() {
  FLoaded->clear();
  for (const TPluginInfoRec& plugin : FInfos.Items()) {
    auto* const row =
        new QTreeWidgetItem(FLoaded, {plugin.Filename, plugin.Version, plugin.Description});
    row->setToolTip(2, PlainToolTip(plugin.Description));
    row->setIcon(0, Icon(kStatusIcons[static_cast<int>(plugin.Status)]));
    row->setToolTip(0, Tr(kStatusHints[static_cast<int>(plugin.Status)]));
  }
  FAvailable->clear();
  for (const QString& name : FInfos.AvailablePackages()) new QTreeWidgetItem(FAvailable, {name});
  UpdateCommands();
}

void TPluginsPage::UpdateCommands() {
  const int row = SelectedIndex(*FLoaded);
  FAdd->setEnabled(SelectedIndex(*FAvailable) >= 0);
  FRemove->setEnabled(row >= 0);
  FSooner->setEnabled(row > 0);
  FLater->setEnabled(row >= 0 && row < FInfos.Count() - 1);
}

}  // namespace orv
