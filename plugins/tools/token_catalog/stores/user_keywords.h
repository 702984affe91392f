// The user's own keywords. They are kept in memory, and each change is written to their SQLite file
// at once. The file is open only during a call, so that it can be copied or replaced at any time.
// Errors are reported as EDataSetError, and leave all data unchanged.
#pragma once

#include <QDateTime>
#include <QHash>
#include <QString>
#include <map>

namespace orv::keywords {

inline constexpr int kLongestKeyword = 255;

struct TUserKeyword {
  qint64 ID = 0;  // 0 for a keyword that is not yet stored
  QString Keyword;
  bool Enabled = true;
  QDateTime Modification;
};

class TUserKeywords {
 public:
  explicit TUserKeywords(QString fileName) : FFileName(std::move(fileName)) {}

  const QString& FileName() const { return FFileName; }
  // Returns whether the file is an undamaged database that contains only the table of keywords.
  static bool IsKeywordDatabase(const QString& fileName);

  // Creates the file if it is missing, and deletes records without a keyword.
  void Load();

  // The stored keywords by their IDs.
  const std::map<qint64, TUserKeyword>& Records() const { return FRecords; }
  // Returns whether the user has an enabled keyword `word`, ignoring letter case.
  bool IsEnabled(const QString& word) const;

  // Adds or changes the record, and returns it as it was stored. Throws if the keyword is empty or
  // not a single word, or if another record already has it, ignoring letter case.
  TUserKeyword Post(TUserKeyword record);
  void Delete(qint64 id);

 private:
  void Remember(const TUserKeyword& record);
  void Forget(qint64 id);

  const QString FFileName;
  std::map<qint64, TUserKeyword> FRecords;
  // The IDs by case-folded keyword. SQLite's own index ignores letter case only for ASCII letters.
  QMultiHash<QString, qint64> FIDs;
};

}  // namespace orv::keywords
