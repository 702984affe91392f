// The user's own keywords. They are held in memory, and each change is written to their SQLite file
// at once. The file is open only during a call, so that it can be copied or replaced at any time.
// Failures are EDataSetError, and leave everything as it was.
#pragma once

#include <QDateTime>
#include <QHash>
#include <QString>
#include <map>

namespace orv::keywords {

inline constexpr int kLongestKeyword = 255;

struct TUserKeyword {
  qint64 ID = 0;  // 0 until it is stored
  QString Keyword;
  bool Enabled = true;
  QDateTime Modification;
};

class TUserKeywords {
 public:
  explicit TUserKeywords(QString fileName) : FFileName(std::move(fileName)) {}

  const QString& FileName() const { return FFileName; }
  // Whether the file is a sound database that holds the table of keywords and nothing else.
  static bool IsKeywordDatabase(const QString& fileName);

  // Creates a missing file, and deletes the records whose keyword is empty.
  void Load();

  // The stored keywords by their IDs.
  const std::map<qint64, TUserKeyword>& Records() const { return FRecords; }
  // Whether the user has an enabled keyword `word`, in any letter case.
  bool IsEnabled(const QString& word) const;

  // Adds or changes the record, and gives it as it is stored. A keyword that is empty, or that
  // another record has in any letter case, is refused.
  TUserKeyword Post(TUserKeyword record);
  void Delete(qint64 id);

 private:
  void Remember(const TUserKeyword& record);
  void Forget(qint64 id);

  const QString FFileName;
  std::map<qint64, TUserKeyword> FRecords;
  // The IDs by the case-folded keyword. SQLite's own index folds only the letters of ASCII.
  QMultiHash<QString, qint64> FIDs;
};

}  // namespace orv::keywords
