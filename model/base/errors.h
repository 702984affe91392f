// The exceptions of the label model.
#pragma once

#include "common/errors.h"
#include "common/text/translate.h"
#include "zelobjectsdb_export.h"

namespace orv {

class ZELOBJECTSDB_EXPORT EzelException : public Ezel {
 public:
  using Ezel::Ezel;
};

// Thrown for a name that is already in use or violates the rules for names.
class ZELOBJECTSDB_EXPORT EzelUniqueName : public EzelException {
 public:
  using EzelException::EzelException;
};

class ZELOBJECTSDB_EXPORT EzelOutOfRange : public EzelException {
 public:
  EzelOutOfRange() : EzelException(Tr("Range out of bound")) {}
};

class ZELOBJECTSDB_EXPORT EzelRegisterClientSelf : public EzelException {
 public:
  EzelRegisterClientSelf()
      : EzelException(Tr("An object cannot link to itself or to one of it's client object")) {}
};

}  // namespace orv
