#include "plugins/designer/code/code_librarian.h"

#include <QDialogButtonBox>
#include <QPushButton>
#include <QSplitter>
#include <QVBoxLayout>

#include "base/installed_folder.h"
#include "base/safe_file.h"
#include "common/computer/system_folders.h"
#include "common/errors.h"
#include "common/files/host_path.h"
#include "container/tree/client_tree.h"
#include "drawing/xml/xml_values.h"
#include "packages/aux/code_editor/editor_frame.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/code/command_button.h"
#include "plugins/designer/fields/mnemonics.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr char kFileName[] = "CodeLibrarian.xml";
constexpr int kRootKey = 0;
const QString kFolder = u"F"_s;
const QString kSnippet = u"C"_s;

// Translates the name and comment of an example. From now on, it belongs to the user, who can
// change it.
void Translate(pugi::xml_node entry) {
  pugi::xml_attribute topic = entry.attribute("Topic");
  topic.set_value(gettext(topic.value()));
  std::string code = entry.attribute("Code").value();
  constexpr std::string_view kComment = "' ";
  if (!code.starts_with(kComment)) return;
  const size_t length = code.find("\r\n") - kComment.size();
  const std::string comment = code.substr(kComment.size(), length);
  code.replace(kComment.size(), length, gettext(comment.c_str()));
  entry.attribute("Code").set_value(code.c_str());
}

void InstallIfMissing(const std::filesystem::path& file) {
  if (std::filesystem::exists(file)) return;
  pugi::xml_document library;
  library.load_string(base::ReadWholeFile(base::InstalledFolder() / kFileName).c_str());
  for (const pugi::xml_node entry : library.child("DATAPACKET").child("ROWDATA")) Translate(entry);
  std::filesystem::create_directories(file.parent_path());
  base::WriteFileSafely(file, xml::ToText(library).toStdString());
}

void NameIfUnnamed(TDataSet& library) {
  if (!library.FieldByName(u"Topic"_s).AsString().isEmpty()) return;
  const bool isFolder = library.FieldByName(u"Type"_s).AsString() == kFolder;
  library.SetFieldValues(u"Topic"_s, isFolder ? Tr("New folder") : Tr("New snippet"));
  if (!isFolder) library.SetFieldValues(u"Language"_s, u"RUVO"_s);
}

}  // namespace

std::filesystem::path TfrmCodeLibrarian::LibraryFile() {
  return HostPath(TzelSystemFolders().GetZelCommonDocumentsFolder()) / "Designer" / kFileName;
}

TModalResult TfrmCodeLibrarian::ShowCodeLibrarian(TCodeMemo& owner) {
  return TfrmCodeLibrarian(owner).ShowModal();
}

TfrmCodeLibrarian::TfrmCodeLibrarian(TCodeMemo& owner)
    : TfrmBaseDialog("frmCodeLibrarian", N_("Code librarian"), &owner), FOwner(owner) {
  OpenLibrary();
  auto* const splitter = new QSplitter;
  splitter->addWidget(FTree = new TDTClientTree);
  splitter->addWidget(FEditor = new TframeEditor);
  splitter->setStretchFactor(1, 1);
  splitter->setSizes({240, 480});
  Content().addWidget(splitter);
  Buttons().setStandardButtons(QDialogButtonBox::Close);
  MakeTreeMenu();
  MakeEditorMenu();
  FLibrary.BeforePost = NameIfUnnamed;
  FLibrary.BeforeScroll = [this](auto&) { StoreSnippet(); };
  FLibrary.AfterScroll = [this](auto&) { ShowSnippet(); };
  MakeTree();
  ShowSnippet();
  AssignMnemonics(*this);
  resize(740, 420);
}

// The tree is deleted first, because it must not react while the dataset is being destroyed.
TfrmCodeLibrarian::~TfrmCodeLibrarian() {
  delete FTree;
}

void TfrmCodeLibrarian::OpenLibrary() {
  try {
    InstallIfMissing(LibraryFile());
    FLibrary.Open();
    FLibrary.FieldValues(u"Key;Type;Parent;Topic;Code;Language"_s);
  } catch (const std::exception& error) {
    throw Ezel(FromHostPath(LibraryFile()) + u'\n' + Tr(error.what()));
  }
  FSource.SetDataSet(&FLibrary);
}

void TfrmCodeLibrarian::MakeTree() {
  FTree->setDragDropMode(QAbstractItemView::NoDragDrop);
  FTree->SetImages({Icon("folder")});
  FTree->OnDBTreeCreateNode = [](TDTDBTreeView& tree, QTreeWidgetItem* node, TDataSet& records) {
    tree.GetListNode(node)->Param = records.FieldByName(u"Type"_s).Value();
  };
  FTree->OnGetImageIndex = [this](QTreeWidgetItem* node, bool) {
    const TDTNodeItem* const item = FTree->GetListNode(node);
    return item && item->Param == kFolder ? 0 : -1;
  };
  FTree->SetDBTreeFields({.KeyFieldName = u"Key"_s,
                          .ParentFieldName = u"Parent"_s,
                          .ParentOfRootValue = QString::number(kRootKey),
                          .ListFieldName = u"Topic"_s});
  FTree->SetDataSource(&FSource);
  FTree->expandAll();
}

void TfrmCodeLibrarian::MakeTreeMenu() {
  auto* const menu = new QMenu(this);
  QMenu* const newMenu = menu->addMenu(Icon("document-new"), {});
  SetText(*newMenu, N_("New"), "title");
  const auto add = [this](QMenu* to, TCommand command) {
    if (command.Execute)
      command.Execute = [this, execute = command.Execute] { RunShowingErrors(this, execute); };
    QAction* const action = MakeAction(*this, command);
    to->addAction(action);
    return action;
  };
  QAction* const snippet = add(newMenu, {"actNewSnippet", N_("New snippet"), "", "", "",
                                         [this] { AddNewEntry(kSnippet, CurrentKey()); }});
  QAction* const folder = add(newMenu, {"actNewFolder", N_("New folder"), "", "folder-new", "",
                                        [this] { AddNewEntry(kFolder, CurrentKey()); }});
  add(newMenu, {"actNewRootFolder", N_("New root folder"), "", "folder-new", "",
                [this] { AddNewEntry(kFolder, kRootKey); }});
  QAction* const rename = add(menu, {"actFolderRename", N_("Rename"), "", "edit-rename", "",
                                     [this] { FTree->editItem(FTree->currentItem()); }});
  QAction* const remove = add(
      menu, {"actFolderDelete", N_("Delete"), "", "edit-delete", "", [this] { DeleteEntry(); }});
  add(menu, {"actFolderToRoot", N_("Move folder to root")})->setEnabled(false);
  connect(menu, &QMenu::aboutToShow, this, [=, this] {
    snippet->setEnabled(IsFolder());
    for (QAction* const action : {folder, rename, remove})
      action->setEnabled(FTree->currentItem() != nullptr);
  });
  FTree->setContextMenuPolicy(Qt::CustomContextMenu);
  connect(FTree, &QWidget::customContextMenuRequested, menu,
          [this, menu](QPoint point) { menu->popup(FTree->viewport()->mapToGlobal(point)); });
}

void TfrmCodeLibrarian::MakeEditorMenu() {
  TCodeMemo& memo = FEditor->Editor();
  QAction* const copy =
      FEditor->AddCommand({"actCopyToRuvoEditor", N_("Copy to Ruvo editor"), "", "document-export",
                           "", [this, &memo] { FOwner.AppendLines(memo.Lines()); }});
  FEditor->AddCommand({"actCopyFromRuvoEditor", N_("Copy from Ruvo Editor"), "", "document-import",
                       "", [this, &memo] { memo.AppendLines(FOwner.Lines()); }});
  FCopyButton = &AddCommandButton(Buttons(), *copy);
  // Closes this window, because it covers the editor with the result.
  connect(FCopyButton, &QPushButton::clicked, this, &QDialog::accept);
  FEditor->AddToMenu({"EditUndo1", "actRedo", "", "EditCut1", "EditCopy1", "EditPaste1",
                      "EditSelectAll1", "", "actCopyToRuvoEditor", "actCopyFromRuvoEditor", ""});
  QMenu* const languages = FEditor->Menu().addMenu(QString());
  SetText(*languages, N_("Language"), "title");
  for (const auto& [name, key] : {std::pair{"actSetRuvo", "RUVO"}, {"actSetQuillan", "QUILLAN"}}) {
    const QString language = QString::fromLatin1(key);
    QAction* const action = FEditor->AddCommand(
        {name, key, "", "", "", [this, language] { Store(u"Language"_s, language); }, true});
    languages->addAction(action);
    connect(languages, &QMenu::aboutToShow, action, [this, action, language] {
      action->setChecked(FLibrary.FieldByName(u"Language"_s).AsString() == language);
    });
  }
}

bool TfrmCodeLibrarian::IsFolder() {
  return FLibrary.FieldByName(u"Type"_s).AsString() == kFolder;
}

int TfrmCodeLibrarian::CurrentKey() {
  return FLibrary.IsEmpty() ? kRootKey : FLibrary.FieldByName(u"Key"_s).Value().toInt();
}

void TfrmCodeLibrarian::AddNewEntry(const QString& type, int parent) {
  FLibrary.Append();
  FLibrary.SetFieldValues(u"Parent;Type"_s, QVariantList{parent, type});
  FLibrary.Post();
  ShowSnippet();
}

void TfrmCodeLibrarian::DeleteEntry() {
  const char* const question = IsFolder()
                                   ? N_("Do you want to delete \"%1\" and all that it holds?")
                                   : N_("Do you want to delete \"%1\"?");
  const TModalResult answer = ShowTaskDialog(
      this, {.Title = Tr("Warning"),
             .Content = Tr(question).arg(FLibrary.FieldByName(u"Topic"_s).AsString()),
             .Icon = QMessageBox::Warning,
             .Buttons = QMessageBox::Yes | QMessageBox::No});
  if (answer == TModalResult::mrYes) DeleteWithContent(CurrentKey());
}

void TfrmCodeLibrarian::DeleteWithContent(int key) {
  while (FLibrary.Locate(u"Parent"_s, key)) DeleteWithContent(CurrentKey());
  if (FLibrary.Locate(u"Key"_s, key)) FLibrary.Delete();
}

void TfrmCodeLibrarian::Store(const QString& field, const QString& value) {
  FLibrary.Edit();
  FLibrary.SetFieldValues(field, value);
  FLibrary.Post();
}

void TfrmCodeLibrarian::StoreSnippet() {
  TCodeMemo& memo = FEditor->Editor();
  if (!FEditor->isEnabled() || !memo.isModified()) return;
  memo.setModified(false);
  Store(u"Code"_s, memo.Lines().join(u"\r\n"));
}

void TfrmCodeLibrarian::ShowSnippet() {
  const bool isSnippet = !FLibrary.IsEmpty() && !IsFolder();
  const QString code = isSnippet ? FLibrary.FieldByName(u"Code"_s).AsString() : QString();
  FEditor->Editor().SetLines(SplitLines(code));
  FEditor->setEnabled(isSnippet);
  FCopyButton->setEnabled(isSnippet);
}

bool TfrmCodeLibrarian::Save() {
  try {
    StoreSnippet();
    FLibrary.SaveToFile();
    return true;
  } catch (const std::exception& error) {
    return ShowTaskDialog(this, {.Title = ErrorCaption(),
                                 .Instruction = Tr("The library cannot be saved. Close anyway?"),
                                 .Content = QString::fromUtf8(error.what()),
                                 .Icon = QMessageBox::Warning,
                                 .Buttons = QMessageBox::Yes | QMessageBox::No}) ==
           TModalResult::mrYes;
  }
}

void TfrmCodeLibrarian::done(int result) {
  if (Save()) TfrmBaseDialog::done(result);
}

}  // namespace orv
