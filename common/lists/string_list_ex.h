// A list of texts that can be kept sorted, with names and values in lines of the form "name=value"
// and a pointer beside each text.
#pragma once

#include <QIODevice>
#include <QStringList>
#include <vector>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TStringListEx {
 public:
  // What adding an equal text to a sorted list does; an unsorted one takes everything.
  enum class TDuplicates { dupIgnore, dupAccept, dupError };

  TStringListEx() = default;
  explicit TStringListEx(const QStringList& texts) { AddStrings(texts); }

  qsizetype Count() const { return static_cast<qsizetype>(FItems.size()); }
  // An index outside the list throws std::out_of_range, here and below.
  QString operator[](qsizetype index) const { return At(index).Text; }
  // Moves the text to its place in a sorted list.
  void SetString(qsizetype index, const QString& text);
  // The pointer beside the text. The list does not own the object.
  void* Object(qsizetype index) const { return At(index).Object; }
  void SetObject(qsizetype index, void* object) { At(index).Object = object; }
  QStringList Strings() const;

  // The index of the new text, or of the equal one that is there already. Under dupError an equal
  // text throws Ezel.
  qsizetype Add(const QString& text, void* object = nullptr);
  void AddStrings(const QStringList& texts);
  void Insert(qsizetype index, const QString& text, void* object = nullptr);  // unsorted lists only
  void Delete(qsizetype index);
  void Exchange(qsizetype index1, qsizetype index2);
  void Clear() { FItems.clear(); }

  // Sorted is by code units, so that upper-case letters come first.
  bool Sorted() const { return FSorted; }
  void SetSorted(bool value);
  void Sort();
  TDuplicates Duplicates() const { return FDuplicates; }
  void SetDuplicates(TDuplicates value) { FDuplicates = value; }

  // In a sorted list: whether the text is there, and the index of the first one or where it would
  // go.
  bool Find(const QString& text, qsizetype& index) const;
  // Letter case matters in a sorted list only. -1 when there is none, here and below.
  qsizetype IndexOf(const QString& text) const;
  qsizetype IndexOfNoCase(const QString& text) const;

  qsizetype IndexOfName(const QString& name) const;
  QString Name(qsizetype index) const;
  QString Value(const QString& name) const;
  // An empty value removes the line.
  void SetValue(const QString& name, const QString& value);

  // Copies each line of `source` over the line with the same name or, without one, to the end.
  void Merge(const TStringListEx& source);

  // One line for each text, each ended by CR LF.
  QString Text() const;
  void SetText(const QString& text);
  // Texts that hold a blank, a quote or the delimiter stand in quotes.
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
