// A list of texts, which can be sorted. It supports lines in the form "name=value", and stores a
// pointer with each text.
#pragma once

#include <QIODevice>
#include <QStringList>
#include <vector>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TStringListEx {
 public:
  // What happens when an equal text is added to a sorted list. An unsorted list accepts all texts.
  enum class TDuplicates { dupIgnore, dupAccept, dupError };

  TStringListEx() = default;
  explicit TStringListEx(const QStringList& texts) { AddStrings(texts); }

  qsizetype Count() const { return static_cast<qsizetype>(FItems.size()); }
  // An index outside the list throws std::out_of_range, here and below.
  QString operator[](qsizetype index) const { return At(index).Text; }
  // Replaces a text. In a sorted list, the new text moves to its place.
  void SetString(qsizetype index, const QString& text);
  // The pointer that is stored with the text. The list does not own the object.
  void* Object(qsizetype index) const { return At(index).Object; }
  void SetObject(qsizetype index, void* object) { At(index).Object = object; }
  QStringList Strings() const;

  // Returns the index of the new text, or of an equal text that already exists. With dupError, an
  // equal text throws Ezel.
  qsizetype Add(const QString& text, void* object = nullptr);
  void AddStrings(const QStringList& texts);
  void Insert(qsizetype index, const QString& text, void* object = nullptr);  // unsorted lists only
  void Delete(qsizetype index);
  void Exchange(qsizetype index1, qsizetype index2);
  void Clear() { FItems.clear(); }

  // The list is sorted by code units, so capital letters come before small ones.
  bool Sorted() const { return FSorted; }
  void SetSorted(bool value);
  void Sort();
  TDuplicates Duplicates() const { return FDuplicates; }
  void SetDuplicates(TDuplicates value) { FDuplicates = value; }

  // Searches a sorted list. Returns whether the text exists, and sets `index` to its first
  // position, or to where it would be inserted.
  bool Find(const QString& text, qsizetype& index) const;
  // Letter case only matters in a sorted list. This function and the following ones return -1 if
  // there is no such text.
  qsizetype IndexOf(const QString& text) const;
  qsizetype IndexOfNoCase(const QString& text) const;

  qsizetype IndexOfName(const QString& name) const;
  QString Name(qsizetype index) const;
  QString Value(const QString& name) const;
  // An empty value removes the line.
  void SetValue(const QString& name, const QString& value);

  // Copies each line of `source` over the line with the same name or, without one, to the end.
  void Merge(const TStringListEx& source);

  // Returns all texts, each followed by CR LF.
  QString Text() const;
  void SetText(const QString& text);
  // Returns all texts in a single line. Empty texts and those with a blank, a quote or the
  // delimiter are enclosed in quotes.
  QString DelimitedText(QChar delimiter = u',') const;
  void SetDelimitedText(const QString& text, QChar delimiter = u',');

  void LoadFromStream(QIODevice& stream);
  void SaveToStream(QIODevice& stream) const;
  // File errors throw std::system_error.
  void LoadFromFile(const QString& fileName);
  void SaveToFile(const QString& fileName) const;

 private:
  struct TItem {
    QString Text;
    void* Object = nullptr;
  };

  const TItem& At(qsizetype index) const;
  TItem& At(qsizetype index);

  std::vector<TItem> FItems;
  bool FSorted = false;
  TDuplicates FDuplicates = TDuplicates::dupIgnore;
};

}  // namespace orv
