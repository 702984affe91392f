// The memo's commands, and their keys.
#pragma once

#include <QKeyCombination>
#include <cstdint>
#include <optional>
#include <vector>

namespace orv {

// The commands 1 to 255 insert the character with that code.
enum TEditCommand : uint16_t {
  ecNone = 0,
  ecLeft = 257,
  ecUp,
  ecRight,
  ecDown,
  ecSelLeft = 265,
  ecSelUp,
  ecSelRight,
  ecSelDown,
  ecPrevWord,
  ecNextWord,
  ecSelPrevWord,
  ecSelNextWord,
  ecSelWord,
  ecWindowTop,
  ecWindowBottom,
  ecPrevPage,
  ecNextPage,
  ecSelPrevPage,
  ecSelNextPage,
  ecBeginLine,
  ecEndLine,
  ecBeginDoc,
  ecEndDoc,
  ecSelBeginLine,
  ecSelEndLine,
  ecSelBeginDoc,
  ecSelEndDoc,
  ecSelAll,
  ecScrollLineUp,
  ecScrollLineDown,
  ecInsertPara = 357,
  ecBackspace,
  ecDelete,
  ecChangeInsertMode,
  ecTab,
  ecBackTab,
  ecDeleteSelected = 367,
  ecClipboardCopy,
  ecClipboardCut,
  ecClipboardPaste,
  ecDeleteLine,
  ecDeleteWord,
  ecToUpperCase,
  ecToLowerCase,
  ecChangeCase,
  ecReserved,  // uses up a key, but does nothing
  ecBeginUpdate = 380,
  ecEndUpdate,
  ecSetBookmark0,         // the first of ten such commands
  ecGotoBookmark0 = 392,  // the first of ten such commands
  ecSaveBlock = 408,
  ecInsertBlock,
  ecInsertMacro0,    // the first of 36 commands, for 0 to 9 and A to Z
  ecBlockOpA = 446,  // the first of 26 commands, for A to Z
  ecBackword = 472,
  ecScrollPageUp,
  ecScrollPageDown,
  ecTwoKeys = 0xFFFF,  // no command: the key begins a sequence
};

// Maps keys to commands. If a key has several entries, the first one is used.
class TKeyboard {
 public:
  TKeyboard() { SetDefLayout(); }

  void Add(int command, QKeyCombination key) { FList.push_back({command, key, {}}); }
  void Add2(int command, QKeyCombination first, QKeyCombination second) {
    FList.push_back({command, first, second});
  }
  void Clear() { FList.clear(); }
  void SetDefLayout();

  int Command(QKeyCombination key) const;
  int Command2(QKeyCombination first, QKeyCombination second) const;

 private:
  struct TEditKey {
    int Command;
    QKeyCombination Key1;
    std::optional<QKeyCombination> Key2;
  };

  std::vector<TEditKey> FList;
};

}  // namespace orv
