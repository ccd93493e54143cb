// Daily and main tasks.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct UF_GetAllTaskInfoRequest_Late : Record {
  RequestText appCode;
  FIELDS(Record, appCode)
};
struct UF_UserTask_Late : Record {
  std::string name, code, description, imageUrl, type, id, status, siteId, createUser, createTime, listFile;
  int taskSequence = 0;
  FIELDS(Record, name, taskSequence, code, description, imageUrl, type, id, status, siteId, createUser, createTime,
         listFile)
};
struct UF_GetAllTaskInfoResponse_Late : DataReply<std::vector<UF_UserTask_Late>> {};
struct UF_UserTask : Record {
  std::string taskName, taskCode, description, imageUrl, updateTime;
  int taskSequence = 0, progress = 0, targetProgress = 0;
  FIELDS(Record, taskName, taskSequence, taskCode, description, progress, imageUrl, updateTime, targetProgress)
};
struct UF_UpdateTaskInfoRequest : Record {
  RequestText appCode, taskCode, userId, orderType;
  int progress = 0;
  FIELDS(Record, appCode, taskCode, userId, progress, orderType)
};
struct UF_UpdateTaskInfoResponse : UF_BaseResponse {};
struct UF_TaskRewarddRequest : UF_BaseRequest {
  RequestText strategyCode, description, extra;
  FIELDS(UF_BaseRequest, strategyCode, description, extra)
};
struct UF_TaskRewardCoinData : Record {
  int userCount = 0, integral = 0;
  FIELDS(Record, userCount, integral)
};
struct UF_TaskRewardResponse : DataReply<UF_TaskRewardCoinData> {};
struct UF_TaskRewardData : Record {
  std::string code, name;
  int integral = 0;
  FIELDS(Record, code, name, integral)
};
struct UF_TaskPropData : Record {
  std::string code, description, imageUrl, name, type;
  int propPrice = 0;
  FIELDS(Record, code, description, imageUrl, name, propPrice, type)
};
struct UF_TaskInfo : Record {
  std::string code, description, extra, imageUrl, name, type;
  int process = 0, reachCondition = 0, status = 0, taskSequence = 0;
  UF_TaskRewardData integralStrategyDO;
  UF_TaskPropData propDO;
  FIELDS(Record, code, description, extra, imageUrl, name, process, reachCondition, status, taskSequence, type,
         integralStrategyDO, propDO)
};
struct UF_AllTaskData : Record {
  int coinsNum = 0;
  std::vector<UF_TaskInfo> dailyTaskList, mainTaskList;
  FIELDS(Record, coinsNum, dailyTaskList, mainTaskList)
};
struct UF_TaskInfoStateResponse : DataReply<UF_AllTaskData> {};
struct ReceieveTaskRewardRequest : Record {
  RequestText userid, taskid;
  FIELDS(Record, userid, taskid)
};
struct ReceieveTaskRewardResponse : UF_BaseResponse {};
struct TaskInfoStateRequest : UF_BaseRequest {};
using TaskRewardData = UF_TaskRewardData;
using TaskPropData = UF_TaskPropData;
using TaskInfo = UF_TaskInfo;
using AllTaskData = UF_AllTaskData;
struct TaskInfoStateResponse : DataReply<AllTaskData> {};

}  // namespace app
