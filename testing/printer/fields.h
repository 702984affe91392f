// The fields of the label that a printer holds. Their contents refer to each other and call the
// printer's functions in brackets: it calculates, counts and reads its clock.
#pragma once

#include <QHash>
#include <QStringList>
#include <vector>

namespace orv::testing {

// A piece of a content: plain text, or what stands in a pair of brackets, such as "[NAME]",
// "[NAME,1,3]" and "[J:r40]".
struct ContentPiece {
  QString Text;  // of a function, its name
  bool IsFunction = false;
  QStringList Arguments;

  bool Calls(const char* function) const { return IsFunction && Text == QLatin1String(function); }
};

std::vector<ContentPiece> PiecesOf(const QString& content);

class PrinterFields {
 public:
  // A counter begins anew.
  void Set(const QString& name, const QString& content) { FFields[name] = {content, FLabel}; }
  bool Contains(const QString& name) const { return FFields.contains(name); }

  QString ContentOf(const QString& name) const { return FFields.value(name).Content; }

  // What a field shows on the label that is printed next, with a prompt's preset as its answer.
  // Throws std::runtime_error for a function that this printer does not know.
  QString ValueOf(const QString& name) const;

  // Whether labels differ although no command changes them.
  bool HasCounter() const;
  void CountLabel() { ++FLabel; }

 private:
  struct Field {
    QString Content;
    int FirstLabel = 0;
  };

  QHash<QString, Field> FFields;
  int FLabel = 0;
};

}  // namespace orv::testing
