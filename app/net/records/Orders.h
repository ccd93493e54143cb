// Products, orders and what the user has bought. Prices are in cents.
#pragma once
#include "app/net/OwnService.h"
#include "app/net/records/Envelopes.h"

namespace app {

struct GetProductByCodeRequest : UF_BaseRequest {
  RequestText code;
  FIELDS(UF_BaseRequest, code)
};
struct ProductSkuBossData : Record {
  std::string continueType, orderType, productId;
  FIELDS(Record, continueType, orderType, productId)
};
struct ProductSkuListData : Record {
  std::string code, description, name, id, extra;
  int linePrice = 0, realPrice = 0, remainQuantity = 0;
  std::vector<ProductSkuBossData> skuBoss;
  FIELDS(Record, code, description, name, linePrice, id, realPrice, extra, remainQuantity, skuBoss)
};
struct GetProductByCodeResponseProduct : Record {
  std::string code, description, name, id, defaultImage, detailImage;
  int linePrice = 0, realPrice = 0;
  Own<bool> rehearsal;  // nothing is sent, and the points come back
  std::vector<ProductSkuListData> skuList;
  FIELDS(Record, code, description, name, linePrice, id, realPrice, defaultImage, detailImage, rehearsal, skuList)
};
struct GetProductByCodeResponse : DataReply<GetProductByCodeResponseProduct> {};
struct UF_PlaceOrderRequest : Record {
  RequestText channelCode, clientAddress, clientId, clientName, clientPhone, extra, groupName, openId, payChannelType,
      skuCode, appCode, pageName, pageType, entry, apkVersion, epgVersion, deductionType, videoCode;
  int ds = 0, skuQuantity = 0;
  bool test = false;
  FIELDS(Record, channelCode, clientAddress, clientId, clientName, clientPhone, ds, extra, groupName, openId,
         payChannelType, skuCode, skuQuantity, appCode, test, pageName, pageType, entry, apkVersion, epgVersion,
         deductionType, videoCode)
};
struct UF_PlaceOrderRequestAndroid : UF_PlaceOrderRequest {  // the host gets it as text, in this order
  RequestText token, baseApiUrl;
  FIELDS(Record, token, channelCode, clientAddress, clientId, clientName, clientPhone, ds, extra, groupName, openId,
         payChannelType, skuCode, skuQuantity, appCode, test, pageName, pageType, entry, apkVersion, epgVersion,
         deductionType, baseApiUrl, videoCode)
};
struct UF_PlaceOrderResponseDataOrderLine : Record {
  std::string productCode, skuCode, skuDescription, skuImage, skuName;
  int skuQuantity = 0, totalPrice = 0;
  FIELDS(Record, productCode, skuCode, skuDescription, skuImage, skuName, skuQuantity, totalPrice)
};
struct UF_PlaceOrderResponseDataOrder : Record {
  std::string appCode, channelCode, clientAddress, clientId, clientName, clientPhone, closeTime, deliveryTime, extra,
      groupName, orderNo, orderTime, payChannelType, payTime, receiveTime, refundBeginTime, refundEndTime, status;
  bool hasComment = false;
  int itemQuantity = 0, totalPrice = 0;
  std::vector<UF_PlaceOrderResponseDataOrderLine> orderLineList;
  FIELDS(Record, appCode, channelCode, clientAddress, clientId, clientName, clientPhone, closeTime, deliveryTime, extra,
         groupName, hasComment, itemQuantity, orderLineList, orderNo, orderTime, payChannelType, payTime, receiveTime,
         refundBeginTime, refundEndTime, status, totalPrice)
};
struct UF_PlaceOrderResponseSDKParam : Record {
  std::string orderConfigId, orderId;
  FIELDS(Record, orderConfigId, orderId)
};
struct UF_PlaceOrderResponseData : Record {
  UF_PlaceOrderResponseDataOrder order;
  UF_PlaceOrderResponseSDKParam sdkParameter;
  FIELDS(Record, order, sdkParameter)
};
struct UF_PlaceOrderResponse : DataReply<UF_PlaceOrderResponseData> {};
struct UF_PlaceOrderResponseDataAndroid : Record {
  UF_PlaceOrderResponseDataOrder order;
  Value sdkParameter;
  FIELDS(Record, order, sdkParameter)
};
// code 10303: out of stock
struct UF_PlaceOrderResponseAndroid : DataReply<UF_PlaceOrderResponseDataAndroid> {};
struct UF_GetProductListRequest : Record {
  RequestText channelCode, pageCode, userId, appCode;
  FIELDS(Record, channelCode, pageCode, userId, appCode)
};
struct UF_GetProductListResponseSKUBoss : ProductSkuBossData {};
struct UF_GetProductListResponseSKU : Record {
  std::string code;
  int realPrice = 0;
  UF_GetProductListResponseSKUBoss skuBoss;
  FIELDS(Record, code, realPrice, skuBoss)
};
struct UF_GetProductListResponseProduct : Record {
  std::string defaultImage;
  std::vector<UF_GetProductListResponseSKU> skuList;
  FIELDS(Record, defaultImage, skuList)
};
struct UF_GetProductListResponseData : Record {
  std::vector<UF_GetProductListResponseProduct> productList;
  FIELDS(Record, productList)
};
struct UF_GetProductListResponse : DataReply<UF_GetProductListResponseData> {};
struct GetProductBySkuRequest : GetProductByCodeRequest {};
struct GetProductBySkuResponse : DataReply<std::vector<ProductSkuListData>> {};
struct AuthenRequest : Record {
  RequestText productId, userId, channelId;
  FIELDS(Record, productId, userId, channelId)
};
struct AuthenResponse : UF_BaseResponse {};
struct AuthenListRequest : UF_BaseRequest {
  RequestText productCode;
  FIELDS(UF_BaseRequest, productCode)
};
struct FeepointList : Record {
  std::string code, orderId, description, expiredDate, orderDate, orderType;
  FIELDS(Record, code, orderId, description, expiredDate, orderDate, orderType)
};
struct AuthenListResponse : UF_BaseResponse {
  std::vector<FeepointList> feepointList;
  FIELDS(UF_BaseResponse, feepointList)
};
struct AutoMonthRequest : UF_BaseRequest {
  RequestText productId;
  FIELDS(UF_BaseRequest, productId)
};
struct AutoMonthResponse : UF_BaseResponse {
  bool isSigned = false;
  void fields(FieldList& list) {
    UF_BaseResponse::fields(list);
    list.field("signed", isSigned);
  }
};
struct UF_ListUserGiftRequest : Record {
  RequestText groupName, userId, appCode;
  int pageNumber = 0, pageSize = 0;
  FIELDS(Record, groupName, userId, appCode, pageNumber, pageSize)
};
struct OrderLineListData : UF_PlaceOrderResponseDataOrderLine {};
struct ShoppingItemData : Record {
  std::string appCode, channelCode, clientAddress, clientId, clientName, clientPhone, orderNo, payChannelType, extra;
  int totalPrice = 0;
  std::vector<OrderLineListData> orderLineList;
  FIELDS(Record, appCode, channelCode, clientAddress, clientId, clientName, clientPhone, orderNo, payChannelType,
         totalPrice, extra, orderLineList)
};
struct ShoppingData : Record {
  int current = 0, first = 0, last = 0, next = 0, pageCount = 0, pageSize = 0, prev = 0, rowCount = 0, start = 0;
  std::vector<ShoppingItemData> dataList;
  FIELDS(Record, current, first, last, next, pageCount, pageSize, prev, rowCount, start, dataList)
};
struct UF_ListUserGiftResponse : DataReply<ShoppingData> {};
struct GetOrderStateRequest : Record {
  RequestText orderId;
  FIELDS(Record, orderId)
};
struct GetOrderStateResponse : UF_BaseResponse {
  std::string status;
  FIELDS(UF_BaseResponse, status)
};
struct OrderListRequest : AuthenListRequest {};
struct OrderListResponse : AuthenListResponse {};
struct OrderMyListRequest : UF_BaseRequest {
  int pageNumber = 0, pageSize = 0;
  FIELDS(UF_BaseRequest, pageNumber, pageSize)
};
struct OrderMyDataList : Record {
  std::string status, payTime;
  FIELDS(Record, status, payTime)
};
struct OrderMyListData : Record {
  int current = 0;
  std::vector<OrderMyDataList> dataList;
  FIELDS(Record, current, dataList)
};
struct OrderMyListResponse : DataReply<OrderMyListData> {};

}  // namespace app
