#include "monitors/language/handler_factory.h"

#include "monitors/language/brands/avery/avery_handler.h"
#include "monitors/language/brands/coders/hitachi_handler.h"
#include "monitors/language/brands/coders/kortho_handler.h"
#include "monitors/language/brands/coders/leib_handler.h"
#include "monitors/language/brands/cot/cot_handler.h"
#include "monitors/language/brands/datamax/datamax_handler.h"
#include "monitors/language/brands/domino/domino_handler.h"
#include "monitors/language/brands/epson/epson_handler.h"
#include "monitors/language/brands/imaje/imaje_handler.h"
#include "monitors/language/brands/intermec/intermec_handler.h"
#include "monitors/language/brands/kiaro/kiaro_handler.h"
#include "monitors/language/brands/macsa/macsa_handler.h"
#include "monitors/language/brands/markem/markem_handler.h"
#include "monitors/language/brands/mectec/mectec_handler.h"
#include "monitors/language/brands/pago/pago_handler.h"
#include "monitors/language/brands/reajet/reajet_handler.h"
#include "monitors/language/brands/reiner/reiner_handler.h"
#include "monitors/language/brands/sato/sato_handler.h"
#include "monitors/language/brands/videojet/videojet_handler.h"
#include "monitors/language/brands/zebra/zebra_handler.h"
#include "monitors/language/handlers/orv_handler.h"
#include "monitors/language/handlers/vesk_handler.h"

namespace vlm {

std::unique_ptr<TPortHandlerClass> CreateHandler(Port& port, TwoWayProtocolCode code) {
  switch (code) {
    case kCodeOrv:
    case kCodeOrvApl:
      return std::make_unique<TOrvPrinterHandlerClass>(port, code);
    case kCodeAvery:
      return std::make_unique<TAveryPrinterHandlerClass>(port, code);
    case kCodeCotXpp1:
    case kCodeCotXpp2:
      return std::make_unique<TCOTPrinterHandlerClass>(port, code);
    case kCodeDmx:
    case kCodeDmx2:
      return std::make_unique<TDatamaxPrinterHandlerClass>(port, code);
    case kCodeDomino:
      return std::make_unique<TDominoPrinterHandlerClass>(port, code);
    case kCodeEpson:
      return std::make_unique<TEpsonPrinterHandlerClass>(port, code);
    case kCodeHitachi:
      return std::make_unique<THitachiPrinterHandlerClass>(port, code);
    case kCodeImaje:
    case kCodeImaje2x:
      return std::make_unique<TImajePrinterHandlerClass>(port, code);
    case kCodeESim:
    case kCodeDp:
    case kCodeDpOld:
    case kCodeIpl:
      return std::make_unique<TIntermecPrinterHandlerClass>(port, code);
    case kCodeKiaro:
    case kCodeSwiftColor:
    case kCodeKiaro2:
      return std::make_unique<TKiaroPrinterHandlerClass>(port, code);
    case kCodeKortho:
      return std::make_unique<TKorthoPrinterHandlerClass>(port, code);
    case kCodeLeib:
      return std::make_unique<TLeibPrinterHandlerClass>(port, code);
    case kCodeMacsa:
      return std::make_unique<TMacsaPrinterHandlerClass>(port, code);
    case kCodeMarkemXml:
      return std::make_unique<TMarkemXMLPrinterHandlerClass>(port, code);
    case kCodeMectec:
      return std::make_unique<TMectecPrinterHandlerClass>(port, code);
    case kCodePago:
      return std::make_unique<TPagoPrinterHandlerClass>(port, code);
    case kCodeReaJet:
      return std::make_unique<TReaJetPrinterHandlerClass>(port, code);
    case kCodeReiner:
      return std::make_unique<TReinerPrinterHandlerClass>(port, code);
    case kCodeSatCt:
    case kCodeSatEnh:
    case kCodeSatMb:
    case kCodeSatGt:
    case kCodeSatMbi:
    case kCodeSatMi2:
    case kCodeSatCg4:
      return std::make_unique<TSatoPrinterHandlerClass>(port, code);
    case kCodeVideojet:
      return std::make_unique<TVideojetPrinterHandlerClass>(port, code);
    case kCodeZpl:
    case kCodeEpl:
    case kCodeZplKiosk:
    case kCodeCpcl:
    case kCodeGenericZpl:
      return std::make_unique<TZebraPrinterHandlerClass>(port, code);
    default:
      return std::make_unique<TVeskPrinterHandlerClass>(port, code);
  }
}

}  // namespace vlm
