// The dialog that keeps code snippets in a tree of folders, and copies between them and the code
// that is being edited. All that the user does in it is written to the library's file when it
// closes.
#pragma once

#include "container/datasets/packet_data_set.h"
#include "plugins/designer/base/base_dialog.h"

class QPushButton;

namespace orv {

class TCodeMemo;
class TDTClientTree;
class TframeEditor;

class TfrmCodeLibrarian : public TfrmBaseDialog {
  Q_OBJECT

 public:
  // Throws when the library cannot be read. A missing one is created as a copy of the shipped
  // library.
  static TModalResult ShowCodeLibrarian(TCodeMemo& owner);
  static std::filesystem::path LibraryFile();

  void done(int result) override;

 private:
  explicit TfrmCodeLibrarian(TCodeMemo& owner);
  ~TfrmCodeLibrarian() override;

  void OpenLibrary();
  void MakeTree();
  void MakeTreeMenu();
  void MakeEditorMenu();
  bool IsFolder();
  int CurrentKey();
  void AddNewEntry(const QString& type, int parent);
  // Deletes the current entry after asking the user, since this cannot be undone.
  void DeleteEntry();
  void DeleteWithContent(int key);
  void Store(const QString& field, const QString& value);
  void StoreSnippet();
  void ShowSnippet();
  // Writes the library's file. Returns false when that fails and the user does not want to close.
  bool Save();

  TCodeMemo& FOwner;
  TPacketDataSet FLibrary{LibraryFile()};
  TDataSource FSource;
  TDTClientTree* FTree = nullptr;
  TframeEditor* FEditor = nullptr;
  QPushButton* FCopyButton = nullptr;
};

}  // namespace orv
