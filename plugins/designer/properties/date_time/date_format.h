// The format of a date, which the user chooses from a list or builds from tokens.
#pragma once

#include <QString>
#include <span>

namespace orv {

class TDateFormat {
 public:
  // The first entry is the custom format.
  static std::span<const char* const> PredefinedFormats();
  // The part of a format that shows `literal` unchanged.
  static QString Quoted(const QString& literal);

  // Without `format`, `systemFormat` is proposed. The first token that the user appends replaces
  // it.
  TDateFormat(const QString& format = {}, const QString& systemFormat = {});

  QString InForce() const;
  int ListIndex() const { return FListIndex; }
  const QString& Custom() const { return FCustom; }

  void Choose(int listIndex) { FListIndex = listIndex; }
  void Type(const QString& custom);
  void Append(const QString& token);

 private:
  int FListIndex = 0;
  QString FCustom;
  bool FIsProposal;
};

}  // namespace orv
