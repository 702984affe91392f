// A string list that several threads use.
//
//   list->Add("text");                  // one operation, under the lock
//   const auto locked = list.LockList();  // several together
#pragma once

#include "common/lists/string_list_ex.h"
#include "common/threads/critical_section.h"

namespace orv {

class TThreadStringList {
 public:
  // The list, locked for as long as this lives. The thread that holds it may lock it again.
  class TLockedList {
   public:
    TStringListEx* operator->() const { return &FList; }
    TStringListEx& operator*() const { return FList; }

   private:
    friend class TThreadStringList;
    TLockedList(TzelIntfCriticalSection::TLock lock, TStringListEx& list)
        : FLock(std::move(lock)), FList(list) {}

    TzelIntfCriticalSection::TLock FLock;
    TStringListEx& FList;
  };

  [[nodiscard]] TLockedList LockList() { return {FCriticalSection.Enter(), FStringList}; }
  TLockedList operator->() { return LockList(); }

 private:
  TzelIntfCriticalSection FCriticalSection;
  TStringListEx FStringList;
};

}  // namespace orv
